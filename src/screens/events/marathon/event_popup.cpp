/*
 * Fills the marathon event page. Images and rank are set once at the start from Param, while
 * points, tickets and the reward mark are read from MarathonEventControl on each refresh. Update()
 * runs the countdown and turns off the live button at the end.
 */
#include "screens/events/marathon/event_popup.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "shared_ui/events/remaining_time.h"
#include "state/events/marathon_event_control.h"

namespace velmorine {

void MarathonEventPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    URLsControl::SetCdnTexture(background, param.backgroundPath);
    URLsControl::SetCdnTexture(ticketIcon, param.ticketIconPath);
    // Ranks count from 1, so the default of 0 appears as a dash.
    rank->text = param.rank < 1 ? "-" : StringExtension::ToCommaSeparatedStringI(param.rank);
    SetLiveButtonAvailable(true);
}

void MarathonEventPopup::OnRefresh() {
    Popup::OnRefresh();
    totalPoint->text = StringExtension::ToCommaSeparatedStringI(MarathonEventControl::TotalPoint);
    ticketCount->text = StringExtension::ToCommaSeparatedStringI(MarathonEventControl::TicketCount);
    SetPointRewardNewMark(MarathonEventControl::IsNewMark());
}

void MarathonEventPopup::SetLiveButtonAvailable(bool isAvailable) {
    btnLive->usable = isAvailable;
    remainingTimeGroup->SetActive(isAvailable), liveNotAvailable->SetActive(!isAvailable);
}

void MarathonEventPopup::Update() {
    Popup::Update();
    // The button state also serves as the flag for a running countdown: once it is off, nothing
    // more is updated.
    if (!btnLive->usable) return;
    const auto& param = GetParam<Param>();
    const DateTime now = param.timeFunc();
    // At exactly endTime the countdown is still shown; the switch comes with the first later time.
    if (now > param.endTime) SetLiveButtonAvailable(false);
    else remainingTime->text = FormatCountdown(param.endTime, now);
}

}
