/*
 * Shows a single image, or a list that advances with each click until the last image, where clicks
 * get the normal popup handling.
 */
#include "shell/popup/full_image_popup.h"

namespace velmorine {

void FullImagePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    imageIndex_ = 0;
    RefreshImage(param.images.empty() ? param.image : param.images[0], param.imageScale);
}

void FullImagePopup::RefreshImage(const Texture& texture, host::Vec2 scale) {
    image->object().SetActive(bool(texture));
    if (!texture) return;
    image->texture = texture;
    image->object().box.scale = scale;
    image->SetNativeSize();
}

bool FullImagePopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    // With three images, clicks at index 0 and 1 advance. At index 2, or if the list is empty,
    // Popup handles the click.
    if (imageIndex_ + 1 >= param.images.size()) return Popup::OnClickOverride(clicked);
    RefreshImage(param.images[++imageIndex_], param.imageScale);
    return false;
}

}
