/*
 * Fills the news popup with its image and reports the player's choice to hide it for today.
 */
#include "screens/lobby/notice/notice_popup.h"

#include "basic/urls_control.h"

namespace velmorine {

void NoticePopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    todayToggle->Set(false);
    URLsControl::SetCdnTexture(image, GetParam<Param>().imagePath);
}

void NoticePopup::OnTodayCheck() {
    // Raise the event before closing, because the presenter reads the choice once the popup has
    // closed.
    DoEvent(EVENT::Today, {.number = double(todayToggle->isOn())});
    if (todayToggle->isOn()) Close();
}

}
