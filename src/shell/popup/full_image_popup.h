#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Pictures as large as they are, one after the other. The last one closes it.
class FullImagePopup : public Popup {
public:
    using Texture = std::shared_ptr<const host::Texture>;
    struct Param : Popup::Param {
        Texture image;
        std::vector<Texture> images;  // in its place
        host::Vec2 imageScale{1, 1};
    };
    void RefreshImage(const Texture& texture, host::Vec2 scale);

    static void Fields(auto& f) { Popup::Fields(f), f("image", &FullImagePopup::image); }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::RawImage> image;
    size_t imageIndex_ = 0;
};

}
