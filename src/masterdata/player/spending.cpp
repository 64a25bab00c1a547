/*
 * Spends the player's currencies and items locally and recharges headphones over time. Spending
 * copies the balances, lets CalcDecrease reduce them and writes them back with Set(), which
 * notifies listeners. UseHeadphone and UpdateHeadphone share LastHeadphoneChargeMs, the time from
 * which the next recharge is measured.
 */
#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "shell/scene/scene_control.h"

#include <fmt/format.h>

#include <stdexcept>

namespace velmorine {

// Adds in 64 bits, so 2,000,000,000 + 1,000,000,000 gives INT32_MAX instead of overflowing.
int UserControl::Sum(const Value<int32_t>& paidBalance, const Value<int32_t>& freeBalance) {
    return std::clamp<int64_t>(int64_t{paidBalance()} + freeBalance(), INT32_MIN, INT32_MAX);
}

// Spends the paid balance first and leaves the uncovered rest in `amount`: 10 from 4 paid and 3
// free empties both and leaves 3. Negative amounts or balances change nothing.
void UserControl::CalcDecrease(int& amount, int& freeBalance, int& paidBalance) {
    for (int* balance : {&paidBalance, &freeBalance}) {
        const int spent = std::clamp(amount, 0, std::max(*balance, 0));
        *balance -= spent, amount -= spent;
    }
}

bool UserControl::Decrease(const Value<int32_t>& paidBalance, const Value<int32_t>& freeBalance, int amount) {
    int remainingFree = freeBalance(), remainingPaid = paidBalance();
    CalcDecrease(amount, remainingFree, remainingPaid);
    freeBalance.Set(remainingFree), paidBalance.Set(remainingPaid);
    return amount == 0;
}

bool UserControl::Decrease(const Value<int32_t>& balance, int amount) {
    int remainingBalance = balance(), noFreeBalance = 0;
    CalcDecrease(amount, noFreeBalance, remainingBalance);
    balance.Set(remainingBalance);
    return amount == 0;
}

void UserControl::UseUnlockTicket() {
    if (PassTicket() <= 0)
        throw std::logic_error(fmt::format("BAD LOGIC: UserControl.UnlockTicket = {}", PassTicket()));
    PassTicket.Set(PassTicket() - 1);
}

// With a limit of 5, using 2 of 6 headphones starts the timer; using 1 of 3 doesn't, as that would
// discard the progress already made.
void UserControl::UseHeadphone(int count) {
    const int headphoneCount = Headphone(), maxHeadphones = MaxHeadphone();
    if (headphoneCount <= 0)
        throw std::logic_error(fmt::format("BAD LOGIC: UserControl.UseMyTicket = {}", headphoneCount));
    // Recharging starts when the count drops below the limit.
    if (headphoneCount == maxHeadphones || (headphoneCount > maxHeadphones && headphoneCount - count < maxHeadphones))
        LastHeadphoneChargeMs.Set(TimeControl::CurrentTimeMs() + HeadphoneChargeSyncTime);
    DecreaseHeadphone(count);
    if (onHeadphonesUsed) onHeadphonesUsed(count);
}

void UserControl::Update() {
    using enum SCENE_TYPE;
    if (!Me) return;
    for (auto scene : {Splash, Title, IngameLoading, Ingame})
        if (SceneControl::IsCurrentScene(scene)) return;
    UpdateHeadphone();
    if (onUpdate) onUpdate();
}

void UserControl::UpdateHeadphone() {
    const int headphoneCount = Headphone(), maxHeadphones = MaxHeadphone();
    if (headphoneCount >= maxHeadphones) {  // headphones only recharge below the limit
        if (std::exchange(HeadphoneRemainingTimeMs, 0) > 0) UpdateTunnel::Notify(UserEvent::RemainingTime);
        return;
    }
    const int64_t chargePeriodMs = HeadphoneChargeTermMs, nowMs = TimeControl::CurrentTimeMs(),
                  lastChargeMs = LastHeadphoneChargeMs();
    HeadphoneRemainingTimeMs = std::max<int64_t>(lastChargeMs + chargePeriodMs - nowMs, 0);
    UpdateTunnel::Notify(UserEvent::RemainingTime);
    if (chargePeriodMs <= 0 || nowMs < lastChargeMs + chargePeriodMs) return;
    // Whole periods become free headphones, and the rest counts towards the next one: with a
    // period of 100 s, 250 s give 2 and leave 50 s. At the limit, the surplus is dropped and the
    // timer restarts from now.
    const int64_t elapsedMs = nowMs - lastChargeMs, newHeadphoneCount = elapsedMs / chargePeriodMs;
    const bool reachesLimit = headphoneCount + newHeadphoneCount >= maxHeadphones;
    FreeHeadphone.Set(reachesLimit ? maxHeadphones - PaidHeadphone() : FreeHeadphone() + int(newHeadphoneCount));
    LastHeadphoneChargeMs.Set(reachesLimit ? nowMs : nowMs - elapsedMs % chargePeriodMs);
}

// The remaining time isn't reset at sign-out, hence the check of `Me`.
DateTime UserControl::HeadphoneRemainingTime() {
    return Me ? TimeExtension::MsToDateTime(HeadphoneRemainingTimeMs) : DateNone;
}

}
