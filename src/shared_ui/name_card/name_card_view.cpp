#include "shared_ui/name_card/name_card_view.h"

#include "basic/config_control.h"
#include "basic/urls_control.h"
#include "foundation/text/plain_text.h"
#include "host/draw/palette.h"

namespace velmorine {

static void ShowPicture(host::RawImage* image, const WWWFile::DownloadPath& path) {
    image->object().SetActive(bool(path));
    if (path) URLsControl::SetCdnTexture(image, path);
}

void NameCardView::Refresh(const User& player, bool isSigned) {
    const Profile* profile = player.ProfileData();
    const Artist* artist = profile ? profile->ArtistData() : nullptr;
    ShowPicture(profileImage, profile ? profile->IconImagePath() : WWWFile::DownloadPath());
    ShowPicture(nameImage, artist ? artist->NameCardNameImagePath() : WWWFile::DownloadPath());
    ShowPicture(signatureImage, artist && isSigned ? artist->NameCardSignImagePath() : WWWFile::DownloadPath());
    artistImage->color = artist ? artist->ColorCode() : host::Palette("haze");
    artistName->text = artist ? artist->Name() : "";

    const UserLevel* level = UserLevelDataWrapper::GetData(int16_t(player.Level()));
    nickname->text = PlainText(player.Name()), condition->text = PlainText(player.ConditionMessage());
    rank->text = std::to_string(player.Level()), userTitle->text = level ? level->Title() : "";

    const bool hasNations = !ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN);
    const Nation* from = hasNations ? player.NationData() : nullptr;
    ShowPicture(nationImage, from ? from->IconImagePath() : WWWFile::DownloadPath());
    nation->text = from ? from->Name() : "";
}

}
