#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Shows images at their original size, one at a time. Clicking the last one closes the popup.
class FullImagePopup : public Popup {
public:
    using Texture = std::shared_ptr<const host::Texture>;
    struct Param : Popup::Param {
        Texture image;
        std::vector<Texture> images;  // if set, shown instead of `image`
        host::Vec2 imageScale{1, 1};
    };
    void RefreshImage(const Texture& texture, host::Vec2 scale);

    static void Fields(auto& field) { Popup::Fields(field), field("image", &FullImagePopup::image); }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::RawImage> image;
    size_t imageIndex_ = 0;
};

}
