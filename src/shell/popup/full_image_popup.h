#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Shows one or more images, one at a time. A click shows the next image or, after the last one, closes the popup.
class FullImagePopup : public Popup {
public:
    using Texture = std::shared_ptr<const host::Texture>;
    struct Param : Popup::Param {
        Texture image;
        std::vector<Texture> images;  // if empty, `image` is shown instead
        host::Vec2 imageScale{1, 1};
    };
    void RefreshImage(const Texture& texture, host::Vec2 scale);

    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("image", &FullImagePopup::image); }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::RawImage> image;
    size_t imageIndex_ = 0;
};

}
