#include "screens/cards/inventory/inven_album_view.h"

#include "engine_ext/remote/www_managed.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void InvenAlbumView::Refresh(const WWWFile::DownloadPath& albumPath, const std::string& albumName) {
    WWWManaged::SetCdnTexture(albumImage, albumPath);
    name->SetText(albumName);
    ResetPosition();
}

void InvenAlbumView::ResetPosition() {
    host::SceneObject &imageObject = albumImage->object(), &nameObject = name->object();
    const float maxNameWidth = UIExtension::GetWidth(&object()) - UIExtension::GetWidth(&imageObject) - padding;
    // Rounding errors could make a name scroll although it fits, so the name is one unit wider than its text.
    UIExtension::SetWidth(&nameObject, std::min(name->firstText->PreferredWidth() + 1, maxNameWidth));
    const auto [imageX, nameX] = UIExtension::CalculateCenterLeftRight(imageObject, nameObject, padding);
    imageObject.box.pos.x = imageX, nameObject.box.pos.x = nameX;
    if (alignedObject) alignedObject->box.pos.x = nameX;
}

}
