#pragma once
#include "widgets/image/batch_sprite.h"

namespace velmorine {

// Draws the contents of UIBatchSprites, or any other quads.
class UIBatchSpriteSorter : public UIWidget {
public:
    std::string Atlas;        // provides the material if this widget has none
    bool IsSorting = true;    // sorts by Order; otherwise, and on ties, keeps the insertion order
    int RectangleMaxNum = 0;  // number of quads to reserve memory for, not a limit

    void BeginUpdate() { list_.clear(), keys_.clear(), isFilled_ = false; }
    std::vector<const IBatchSpritable*>& UpdateRenderingOrder() { return isFilled_ = false, list_; }
    void EndUpdate();

    void OnCreated() override;
    void OnFill(const host::DrawContext& context, const host::Paint& paint) override;
    static void VisitFields(auto& visit) {
        UIWidget::VisitFields(visit), visit("Atlas", &UIBatchSpriteSorter::Atlas);
        visit("IsSorting", &UIBatchSpriteSorter::IsSorting);
        visit("RectangleMaxNum", &UIBatchSpriteSorter::RectangleMaxNum);
    }

private:
    struct Run {  // consecutive quads with the same texture
        const host::Texture* texture;
        size_t end;
    };
    void Fill();

    std::vector<const IBatchSpritable*> list_;
    std::vector<uint64_t> keys_;
    std::vector<host::Vec3> points_;
    std::vector<host::Vec2> uvs_;
    std::vector<host::Color32> colors_;
    std::vector<Run> runs_;
    bool isFilled_ = true;
};

}
