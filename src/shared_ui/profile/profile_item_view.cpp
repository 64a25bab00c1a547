/*
 * Draws a selectable profile picture tile and provides the placeholder handling for images that
 * are still loading. UpdateProfile sets the whole look from its parameters, while ShowSelectImage
 * changes only the selection and the badge. Optional widgets are skipped if the layout lacks them.
 */
#include "shared_ui/profile/profile_item_view.h"

#include "engine_ext/remote/www_managed.h"
#include "engine_ext/widgets/ui_extension.h"
#include "host/draw/palette.h"

namespace velmorine {

void ShowImageOrPlaceholder(host::RawImage* image, const WWWFile::DownloadPath& path,
                            Ref<host::SceneObject> placeholder, bool isAutosize) {
    // Holds its own reference to the placeholder, because the result can arrive after this
    // function has returned.
    const auto updatePlaceholder = [placeholder](bool isLoaded) {
        if (placeholder) placeholder->SetActive(!isLoaded);
    };
    // Has to come before the request: if the result came at once, doing this afterwards would
    // cover a loaded image. After a failed load, the placeholder stays.
    updatePlaceholder(false);
    WWWManaged::SetCdnTexture(image, path, {.handleResult = updatePlaceholder, .autoSize = isAutosize});
}

void ProfileItemView::UpdateProfile(const Param& param, bool setSize) {
    // Created on first use and then shared by all tiles.
    static const auto greyMaterial = std::make_shared<host::Material>("Grey");
    ShowImageOrPlaceholder(profileImage, param.imagePath, emptyTexture);
    if (setSize) UIExtension::SetSize(&profileImage->object(), param.size);
    profileImage->material = param.isStencilGray ? greyMaterial : nullptr;
    profileImage->color.a = param.isStencilGray ? 0.3f : 1;
    if (lockImage) lockImage->SetActive(param.isStencilGray);
    if (border && param.isSetBorder)
        border->color = param.isStencilGray ? host::Palette("mute") : host::Palette("white");
    if (newMark) newMark->SetActive(param.isNew);
    if (localName) localName->text = param.localName;
    if (realName) realName->text = param.realName;
}

void ProfileItemView::ShowSelectImage(bool isShown) {
    // Set without notifying, so that selecting a tile from code isn't taken for a touch by the
    // player.
    if (toggle) toggle->SetWithoutNotifying(isShown);
    if (isShown && newMark) newMark->SetActive(false);
}

void ProfileItemView::OnChoose(host::Toggle&) { DoEvent(EVENT::Touch, {.number = double(object().tag)}); }

}
