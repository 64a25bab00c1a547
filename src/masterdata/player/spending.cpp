#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "shell/scene/scene_control.h"

#include <fmt/format.h>

#include <stdexcept>

namespace velmorine {

int UserControl::Sum(const Value<int32_t>& paid, const Value<int32_t>& free) {
    return std::clamp<int64_t>(int64_t{paid()} + free(), INT32_MIN, INT32_MAX);
}

void UserControl::CalcDecrease(int& amount, int& free, int& paid) {
    for (int* pool : {&paid, &free}) {
        const int taken = std::clamp(amount, 0, std::max(*pool, 0));
        *pool -= taken, amount -= taken;
    }
}

bool UserControl::Decrease(const Value<int32_t>& paid, const Value<int32_t>& free, int amount) {
    int freeLeft = free(), paidLeft = paid();
    CalcDecrease(amount, freeLeft, paidLeft);
    free.Set(freeLeft), paid.Set(paidLeft);
    return amount == 0;
}

bool UserControl::Decrease(const Value<int32_t>& pool, int amount) {
    int left = pool(), none = 0;
    CalcDecrease(amount, none, left);
    pool.Set(left);
    return amount == 0;
}

void UserControl::UseUnlockTicket() {
    if (PassTicket() <= 0)
        throw std::logic_error(fmt::format("BAD LOGIC: UserControl.UnlockTicket = {}", PassTicket()));
    PassTicket.Set(PassTicket() - 1);
}

void UserControl::UseHeadphone(int count) {
    const int stock = Headphone(), limit = MaxHeadphone();
    if (stock <= 0) throw std::logic_error(fmt::format("BAD LOGIC: UserControl.UseMyTicket = {}", stock));
    if (stock == limit || (stock > limit && stock - count < limit))  // recharging starts now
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
    const int stock = Headphone(), limit = MaxHeadphone();
    if (stock >= limit) {  // no recharging, for example after a gift
        if (std::exchange(HeadphoneRemainingTimeMs, 0) > 0) UpdateTunnel::Notify(UserEvent::RemainingTime);
        return;
    }
    const int64_t term = HeadphoneChargeTermMs, now = TimeControl::CurrentTimeMs(), last = LastHeadphoneChargeMs();
    HeadphoneRemainingTimeMs = std::max<int64_t>(last + term - now, 0);
    UpdateTunnel::Notify(UserEvent::RemainingTime);
    if (term <= 0 || now < last + term) return;
    const int64_t passed = now - last, count = passed / term;
    const bool isFull = stock + count >= limit;
    FreeHeadphone.Set(isFull ? limit - PaidHeadphone() : FreeHeadphone() + int(count));
    LastHeadphoneChargeMs.Set(isFull ? now : now - passed % term);
}

DateTime UserControl::HeadphoneRemainingTime() {
    return Me ? TimeExtension::MsToDateTime(HeadphoneRemainingTimeMs) : DateNone;
}

}
