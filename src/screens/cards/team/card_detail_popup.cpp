/*
 * Fills the card detail popup from its param when the popup starts. The texts arrive ready to
 * show, except for the two dates, which are formatted here.
 */
#include "screens/cards/team/card_detail_popup.h"

#include "shell/date_text.h"

namespace velmorine {

void CardDetailPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    artistName->text = param.artistName, themeName->text = param.themeName;
    // The name must be set before its width is measured. A name at x = 40 that is 100 wide puts
    // the level at 40 + 100 + 12 = 152 with the default interval.
    level->object().box.pos.x = artistName->object().box.pos.x + artistName->PreferredWidth() + levelInterval;
    level->text = param.level;
    card->Refresh(param.cardParam), abilityView->Refresh(param.abilityParam);
    realName.Show(param.realNameHeader, param.realName);
    birthday.Show(param.birthdayHeader, FormatDate(param.birthday));
    bloodType.Show(param.bloodTypeHeader, param.bloodType);
    heightAndWeight->text = param.height + " / " + param.weight;
    albumName.Show(param.albumNameHeader, param.albumName);
    albumRelease.Show(param.albumReleaseHeader, FormatDate(param.albumRelease));
}

}
