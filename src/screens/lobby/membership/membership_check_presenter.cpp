/*
 * Brings the membership data up to date, then shows one notice after another for memberships that
 * were not last updated today. While IsValid() holds, the data is requested first, and a failure
 * closes the presenter without notices. Otherwise the IsReceipt flag, shared through
 * MembershipControl, ends the run early if it is already set.
 */
#include "screens/lobby/membership/membership_check_presenter.h"

#include "shared_ui/common_popups.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/time_control.h"
#include "shell/tracking_control.h"
#include "state/lobby/membership_control.h"
#include "wire/response_code.h"

namespace velmorine {

host::Routine MembershipCheckPresenter::Run() {
    constexpr int todaysGiftTextId = 6071;
    if (MembershipControl::IsValid(TimeControl::CurrentTime())) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        if (co_await MembershipControl::GetMembership() != ResponseCode::OK) co_return Close(true);
        TrackingControl::TrackEvent("02_information", "06_membership", 1);
        TrackingControl::TrackEvent("", "", 1);
    } else if (MembershipControl::IsReceipt) {
        co_return Close(true);
    }
    MembershipControl::IsReceipt = true;
    // The loop runs over a copy, because MembershipList could change while a popup is awaited,
    // which would invalidate the iteration.
    for (const Membership& membership : std::vector(MembershipControl::MembershipList))
        if (membership.LastUpdateTime().Date() != TimeControl::CurrentTime().Date())
            co_await CommonPopups::OpenNotice1BtnPopup(todaysGiftTextId,
                                                       {membership.ProductName(), int64_t{membership.Days()}});
    Close(true);
}

}
