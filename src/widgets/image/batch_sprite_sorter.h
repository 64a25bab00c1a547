#pragma once
#include "widgets/image/batch_sprite.h"

namespace velmorine {

// The widget that draws what one or more UIBatchSprites hold, or any other quads.
class UIBatchSpriteSorter : public UIWidget {
public:
    std::string Atlas;        // draws with the material of that one, if it has none of its own
    bool IsSorting = true;    // by order; else, and where that is equal, as they came
    int RectangleMaxNum = 0;  // quads that it has room for from the start

    void BeginUpdate() { list_.clear(), keys_.clear(), isFilled_ = false; }
    std::vector<const IBatchSpritable*>& UpdateRenderingOrder() { return isFilled_ = false, list_; }
    void EndUpdate();

    void Created() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) {
        UIWidget::Fields(f), f("Atlas", &UIBatchSpriteSorter::Atlas);
        f("IsSorting", &UIBatchSpriteSorter::IsSorting);
        f("RectangleMaxNum", &UIBatchSpriteSorter::RectangleMaxNum);
    }

private:
    struct Run {  // of quads with the same texture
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
