/*
 * Shows the player's status before and after a level-up, together with the gain in each limit. The
 * popup hands each half of its Param to a status view and formats the gains itself, then plays the
 * opening animation.
 */
#include "shared_ui/rewards/user_levelup_popup.h"

#include "foundation/text/number_text.h"

namespace velmorine {

void UserLevelupStatusView::Refresh(const Param& param) {
    level->SetData(param.level);
    // A layout may leave out the headers, so they are checked for null; the other labels must
    // exist.
    if (headphoneHeader) headphoneHeader->text = param.headphoneHeader;
    if (inventoryHeader) inventoryHeader->text = param.inventoryHeader;
    headphone->text = StringExtension::ToCommaSeparatedStringI(param.headphone, 3);
    inventory->text = StringExtension::ToCommaSeparatedStringI(param.inventory, 3);
}

// A gain of 2 shows the icon and "2" at size 20. Zero or less hides the icon and shows "-" at size
// 26.
static void RefreshPlus(UserLevelupPopup::Plus& plus, int value) {
    plus.icon->object().SetActive(value > 0);
    plus.value->text = value > 0 ? StringExtension::ToCommaSeparatedStringI(value, 3) : "-";
    plus.value->fontSize = value > 0 ? 20 : 26;
}

void UserLevelupPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    PlaySound(PopupSoundType::UserLevelup);
    const auto& param = GetParam<Param>();
    before->Refresh(param.beforeParam), after->Refresh(param.afterParam);
    // The gains are taken from the Param as given, not computed from the two statuses, so the
    // caller must keep them consistent.
    RefreshPlus(headphonePlus, param.headphonePlus), RefreshPlus(inventoryPlus, param.inventoryPlus);
    openingAnimation->Play(openingAnimation->startClipName);
}

}
