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
    host::SceneObject &left = jacket->object(), &right = name->object();
    const float room = UIExtension::GetWidth(&object()) - UIExtension::GetWidth(&left) - padding;
    // One unit wider than the text, which might scroll otherwise.
    UIExtension::SetWidth(&right, std::min(name->firstText->PreferredWidth() + 1, room));
    const auto [leftX, rightX] = UIExtension::CalculateCenterLeftRight(left, right, padding);
    left.box.pos.x = leftX, right.box.pos.x = rightX;
    if (below) below->box.pos.x = rightX;
}

}
