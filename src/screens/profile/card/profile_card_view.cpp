/*
 * Fills the card from two sources: the picture, name image and colour come from the given profile
 * and its artist, while the rank, nickname and comment come from UserControl. Refresh sets
 * everything, and the two smaller methods replace a single text.
 */
#include "screens/profile/card/profile_card_view.h"

#include "engine_ext/remote/www_managed.h"
#include "foundation/text/plain_text.h"
#include "host/draw/palette.h"
#include "masterdata/player/user_control.h"
#include "shared_ui/name_card/name_card_popup.h"

namespace velmorine {

// Both the profile and its artist may be missing. The images then fall back to
// WWWFile::DownloadPath(), the colour to "haze" and the name to an empty, hidden text.
void ProfileCardView::Refresh(const Profile* profile) {
    const Artist* artist = profile ? profile->ArtistData() : nullptr;
    WWWManaged::SetCdnTexture(photoRawImage, profile ? profile->IconImagePath() : WWWFile::DownloadPath());
    WWWManaged::SetCdnTexture(artistNameReading, artist ? artist->NameCardNameImagePath() : WWWFile::DownloadPath());
    artistColor->color = artist ? artist->ColorCode() : host::Palette("haze");
    artistName->text = artist ? artist->NonLatinName() : "";
    // `artistName` is empty for names in Latin letters, because the image `artistNameReading` already shows them.
    artistName->object().SetActive(!artistName->text.empty());
    rank->text = std::to_string(UserControl::Level());
    nicknameItemText->text = LocaleControl::GetString(NameCardPopup::textId, LocaleType::Message, 0) + " /";
    commentItemText->text = LocaleControl::GetString(NameCardPopup::textId, LocaleType::Message, 1) + " /";
    RefreshNickname(UserControl::Nickname()), RefreshComment(UserControl::ConditionMessage());
}

// Conversion to plain text happens here, so callers pass the stored value.
void ProfileCardView::RefreshNickname(const std::string& name) { nicknameText->text = ToPlainText(name); }
void ProfileCardView::RefreshComment(const std::string& comment) { commentText->text = ToPlainText(comment); }

}
