/*
 * Shows the two event boxes. ShowBox() fills what both have in common, and PremiumBoxView adds a
 * countdown that decides between the free button and the two paid ones. Refresh() stores the param
 * so that Update() can keep asking its callbacks for the time, the next opening and the daily
 * limit.
 */
#include "screens/events/collect/box_views.h"

#include "basic/urls_control.h"

#include <fmt/format.h>

namespace velmorine {

void CollectEventBoxView::ShowBox(const Param& param) {
    boxTitle->text = param.boxTitle();
    btnOpen->SetText(param.btnText);
    // The icon and price are optional in a layout, so either may be null.
    if (itemIcon) URLsControl::SetCdnTexture(itemIcon, param.itemPath);
    if (itemPrice) itemPrice->text = param.cost;
}

void PremiumBoxView::Refresh(const Param& param) {
    ShowBox(param);
    param_ = param;
    for (auto& button : {btnPayOpen, btnDiamondOpen}) button->SetText(param.btnImmediatelyText);
    URLsControl::SetCdnTexture(payItemIcon, param.itemPath);
    payItemPrice->text = param.cost, diamondItemPrice->text = param.diamondValue;
    remainingTimeTitle->text = param.remainingTimeTitle, soldOut->text = param.soldOut;
    // Sets the buttons and countdown at once, so the old ones aren't left until the next update.
    Update();
}

void PremiumBoxView::Update() {
    // Nothing to show before the first Refresh().
    if (!param_) return;
    boxTitle->text = param_->boxTitle();  // the title includes the number of boxes opened today, which can change
    using namespace std::chrono;
    // Rounds up, so with 0.2 seconds left the countdown still shows 00:00:01 and the free button
    // doesn't appear early. A time in the past counts as 0.
    const int64_t secondsLeft =
        std::max<int64_t>(0, ceil<seconds>(param_->nextOpenTime() - param_->timeFunc()).count());
    const bool isSoldOut = param_->isSoldOut(), isRemainingTime = secondsLeft > 0;
    SetButton(isRemainingTime);
    timeRect->SetActive(isRemainingTime && !isSoldOut);
    soldOut->object().SetActive(isSoldOut);
    // 3725 seconds give 01:02:05. The hours aren't wrapped at 24.
    const std::string countdown =
        fmt::format("{:02}:{:02}:{:02}", secondsLeft / 3600, secondsLeft / 60 % 60, secondsLeft % 60);
    if (remainingTime->text != countdown) remainingTime->text = countdown;
}

void PremiumBoxView::SetButton(bool isRemainingTime) {
    btnOpen->object().SetActive(!isRemainingTime);
    btnPayOpen->object().SetActive(isRemainingTime), btnDiamondOpen->object().SetActive(isRemainingTime);
}

}
