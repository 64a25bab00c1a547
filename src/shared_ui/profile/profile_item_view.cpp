#include "shared_ui/profile/profile_item_view.h"

#include "engine_ext/remote/www_managed.h"
#include "host/draw/palette.h"

namespace velmorine {

void ProfileItemView::UpdateProfile(const Param& param) {
    static const auto grey = std::make_shared<host::Material>("Grey");
    WWWManaged::SetCdnTexture(profileImage, param.imagePath);
    profileImage->material = param.isStencilGray ? grey : nullptr;
    profileImage->color.a = param.isStencilGray ? 0.45f : 1;
    if (lockImage) lockImage->SetActive(param.isStencilGray);
    if (border) border->color = param.isStencilGray ? host::Palette("mute") : host::Palette("white");
    if (newMark) newMark->SetActive(param.isNew);
    if (localName) localName->text = param.localName;
    if (realName) realName->text = param.realName;
}

void ProfileItemView::ShowSelectImage(bool isShown) {
    if (toggle) toggle->SetQuietly(isShown);
    if (isShown && newMark) newMark->SetActive(false);
}

void ProfileItemView::OnChoose(host::Toggle&) { DoEvent(EVENT::Touch, {.number = double(object().tag)}); }

}
