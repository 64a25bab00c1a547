#pragma once
#include "widgets/widget.h"

namespace velmorine {

// Shows a texture from anywhere; without one, nothing.
class UITexture : public UIWidget {
public:
    std::shared_ptr<const host::Texture> mainTexture;
    host::Rect uvRect{{0, 0}, {1, 1}};  // the part that shows, from the lower left corner

    host::Vec2 NativeSize() override;
    void OnFill(const host::Place& place, const host::Paint& paint) override;
    static void Fields(auto& f) { UIWidget::Fields(f); }
};

}
