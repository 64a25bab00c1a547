/*
 * Lets the player choose a quantity with buttons that speed up while held, and previews the
 * tickets and items left. Presses, frame updates and AddEntryQuantity all go through SetQuantity,
 * which refreshes the popup only on a change. The quantity is kept in the popup's Result, and the
 * mode decides its limit and how the owned count changes.
 */
#include "screens/events/raffle/raffle_event_apply_popup.h"

#include "basic/urls_control.h"
#include "host/time/clock.h"
#include "shell/text_format.h"
#include "state/events/marathon_event_control.h"

#include <cmath>

namespace velmorine {

// Counts time in sixtieths of a second and catches up on each one passed since the last call, so
// the speed doesn't depend on the real frame rate. Frame 0 acts at once, frames 1 to 20 are the
// pause, and every frame from 21 on acts again.
int LongPressCounter::Advance(int quantity, int maxQuantity, double elapsedSeconds) {
    constexpr int framesPerSecond = 60, repeatDelayFrames = 20;
    if (!direction_) return quantity;
    heldFrames_ += elapsedSeconds * framesPerSecond;
    int64_t newQuantity = quantity;
    for (; nextFrame_ <= heldFrames_; ++nextFrame_)
        if (nextFrame_ == 0 || nextFrame_ > repeatDelayFrames) {
            // The step grows with the hold: 1 at frame 0, 3 at frame 21 (2.1 to the power 1.1 is
            // about 2.26) and 13 at frame 100. The 64-bit sum can't overflow before it is clamped.
            newQuantity += direction_ * (1 + int64_t(std::pow(0.1 * nextFrame_, 1.1)));
            newQuantity = std::clamp<int64_t>(newQuantity, 0, maxQuantity);
        }
    return int(newQuantity);
}

// With 25 tickets and a cost of 10, the limit is 2, or 1 in an exchange with one purchase left. A
// cost of 0 gives 0 instead of a division by zero. The result is never negative, as the clamp in
// Advance requires.
int RaffleEventApplyPopup::MaxQuantity() {
    const auto& param = GetParam<Param>();
    const int affordableQuantity = param.cost > 0 ? param.ticketCount / param.cost : 0;
    const bool isLimited = param.mode == Mode::MarathonEvent && !param.buyInfinity;
    return std::max(0, isLimited ? std::min(affordableQuantity, param.buyCount) : affordableQuantity);
}

void RaffleEventApplyPopup::OnPopupDidStart() {
    longPress_.Release();
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    URLsControl::SetCdnTexture(prizeImage, param.prizeImagePath);
    for (auto& icon : {ticketIcon, costTicketIcon}) URLsControl::SetCdnTexture(icon, param.ticketIconPath);
    prizeName->text = param.prizeName, costText->text = param.costText, ticketText->text = param.ticketCountText;
}

void RaffleEventApplyPopup::SwitchMode(Mode mode) {
    GetParam<Param>().mode = mode;
    int& quantity = GetResult<Result>().quantity;
    quantity = std::min(quantity, MaxQuantity());
    // Refreshes even if the quantity stays the same, because the labels and counts depend on the
    // mode.
    Refresh();
}

void RaffleEventApplyPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    const int quantity = GetResult<Result>().quantity;
    const bool isRaffle = param.mode == Mode::RaffleEvent;
    if (!isRaffle) MarathonEventControl::EntryQuantity = quantity;
    // Raffle entries grow while remaining exchanges shrink: from 5, a quantity of 2 leads to 7 or
    // 3.
    const int countBefore = isRaffle ? param.entryQuantity : param.buyCount,
              countChange = isRaffle ? quantity : -quantity;
    ownedText->text = isRaffle ? param.entryQuantityText : param.exchangeableQuantityText;
    ownedGroup->SetActive(isRaffle || !param.buyInfinity);
    const auto formatNumber = [](int value) { return FormatText("{0:N0}", {value}); };
    cost->text = formatNumber(param.cost), newEntryQuantity->text = formatNumber(quantity);
    ticketCountBefore->text = formatNumber(param.ticketCount);
    ticketCountAfter->text = formatNumber(param.ticketCount - quantity * param.cost);
    ownedBefore->text = formatNumber(countBefore), ownedAfter->text = formatNumber(countBefore + countChange);
    btnIncrement->usable = quantity < MaxQuantity(), btnDecrement->usable = quantity > 0;
    SetBtnOkEnable(quantity > 0);
}

void RaffleEventApplyPopup::PressPlus() { StartLongPress(1); }
void RaffleEventApplyPopup::PressMinus() { StartLongPress(-1); }
void RaffleEventApplyPopup::StartLongPress(int direction) {
    longPress_.Press(direction);
    // Zero elapsed time still handles frame 0, so a short tap counts even if it ends before the
    // next Update.
    UpdateQuantity(0);
}
void RaffleEventApplyPopup::Release() { longPress_.Release(); }

void RaffleEventApplyPopup::UpdateQuantity(double elapsedSeconds) {
    SetQuantity(longPress_.Advance(GetResult<Result>().quantity, MaxQuantity(), elapsedSeconds));
}

void RaffleEventApplyPopup::SetQuantity(int quantity) {
    // The new value is stored before Refresh, which reads it from the result.
    if (std::exchange(GetResult<Result>().quantity, quantity) != quantity) Refresh();
}
void RaffleEventApplyPopup::AddEntryQuantity(int value, int min, int max) {
    SetQuantity(std::max(min, std::min(GetResult<Result>().quantity + value, max)));
}
void RaffleEventApplyPopup::ResetLongPress() {
    longPress_.Release();
    SetQuantity(0);
}

void RaffleEventApplyPopup::Update() {
    Popup::Update();
    UpdateQuantity(host::Clock::realDelta);
}

}
