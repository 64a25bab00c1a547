#pragma once
#include "widgets/image/batch_sprite.h"

namespace velmorine {

// Draws the contents of UIBatchSprites, or any other quads.
class UIBatchSpriteSorter : public UIWidget {
public:
    std::string Atlas;        // provides the material if this widget has none
    bool IsSorting = true;    // sorts by Order; otherwise, and on ties, keeps the insertion order
    int RectangleMaxNum = 0;  // number of quads to reserve memory for, not a limit

    void BeginUpdate() { quadGroups_.clear(), sortKeys_.clear(), isMeshReady_ = false; }
    std::vector<const IBatchSpritable*>& UpdateRenderingOrder() { return isMeshReady_ = false, quadGroups_; }
    void EndUpdate();

    void OnCreated() override;
    void OnFill(const host::DrawContext& context, const host::Paint& paint) override;
    static void VisitFields(auto& visit) {
        UIWidget::VisitFields(visit), visit("Atlas", &UIBatchSpriteSorter::Atlas);
        visit("IsSorting", &UIBatchSpriteSorter::IsSorting);
        visit("RectangleMaxNum", &UIBatchSpriteSorter::RectangleMaxNum);
    }

private:
    struct TextureRun {  // consecutive quads with the same texture
        const host::Texture* texture;
        size_t end;
    };
    void BuildMesh();

    std::vector<const IBatchSpritable*> quadGroups_;
    std::vector<uint64_t> sortKeys_;
    std::vector<host::Vec3> points_;
    std::vector<host::Vec2> uvs_;
    std::vector<host::Color32> colors_;
    std::vector<TextureRun> textureRuns_;
    bool isMeshReady_ = true;
};

}
