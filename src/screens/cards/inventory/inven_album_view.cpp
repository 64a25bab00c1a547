#include "screens/cards/inventory/inven_album_view.h"

#include "engine_ext/remote/www_managed.h"
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void InvenAlbumView::Refresh(const WWWFile::DownloadPath& albumPath, const std::string& albumName) {
    WWWManaged::SetCdnTexture(jacket, albumPath);
    name->SetText(albumName);
    ResetPosition();
}

void InvenAlbumView::ResetPosition() {
    host::SceneObject &jacketObject = jacket->object(), &nameObject = name->object();
    const float maxNameWidth = UIExtension::GetWidth(&object()) - UIExtension::GetWidth(&jacketObject) - padding;
    // Rounding errors could make a name scroll although it fits, so the name is one unit wider than its text.
    UIExtension::SetWidth(&nameObject, std::min(name->firstText->PreferredWidth() + 1, maxNameWidth));
    const auto [jacketX, nameX] = UIExtension::CalculateCenterLeftRight(jacketObject, nameObject, padding);
    jacketObject.box.pos.x = jacketX, nameObject.box.pos.x = nameX;
    if (below) below->box.pos.x = nameX;
}

}
