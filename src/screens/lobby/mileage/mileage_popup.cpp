/*
 * Loads the player's mileage if a refresh is due, then shows it in a popup. The presenter turns
 * the numbers into finished texts and the popup only copies them into its labels, so all
 * formatting and translation stays in Run().
 */
#include "screens/lobby/mileage/mileage_popup.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/tracking_control.h"

namespace velmorine {

void MileagePopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    weeklyTitle->text = param.weeklyTitle, weeklyValue->text = param.weeklyValue;
    totalTitle->text = param.totalTitle, totalValue->text = param.totalValue;
}

host::Routine MileagePresenter::Run() {
    constexpr int mileageTextId = 6117, weeklyTextId = 20403912, totalTextId = 20403913;
    if (UserControl::IsForcedGetMileage) {
        // The indicator lives only as long as this block, so it is released before the popup
        // opens.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await UserControl::GetMileage();  // if this fails, the previous values are shown
        UserControl::IsForcedGetMileage = false;
    }
    TrackingControl::TrackEvent("07_popup", "view_mileage_popup", 1);
    const auto formatNumber = [](int64_t value) { return StringExtension::ToCommaSeparatedStringL(value, 3); };
    // Filled after the request above, so that the popup shows the newly loaded values.
    MileagePopup::Param param;
    param.weeklyTitle = LocaleControl::GetString(weeklyTextId),
    param.weeklyValue = formatNumber(UserControl::WeeklyMileage());
    param.totalTitle = LocaleControl::GetString(totalTextId),
    param.totalValue = formatNumber(UserControl::TotalMileage());
    co_await Show<MileagePopup>(param, mileageTextId);
}

}
