/*
 * Fills the top bar with the player's data and runs its menu, detail panel, touch lock and payment
 * animation. The Update methods write straight to the labels and gauges and store no values. Menu
 * changes go through SetMenuOpen, which also moves the badge for new achievements. Timed parts run
 * as coroutines, so they have to cope with the bar being closed or destroyed meanwhile.
 */
#include "shared_ui/top_view.h"

#include "basic/tunables/view.h"
#include "basic/urls_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"
#include "host/clips/clips.h"

#include <fmt/format.h>

namespace velmorine {

static std::string WithCommas(int value) { return StringExtension::ToCommaSeparatedStringI(value); }
// Converts to float before dividing, so 30 of 120 gives 0.25 and not 0. A value of 150 of 120 is
// held at 1, and a maximum of 0 gives an empty gauge.
static float Fraction(int value, int maxValue) {
    return maxValue > 0 ? std::clamp(float(value) / maxValue, 0.f, 1.f) : 0;
}

void TopView::UpdateProfile(const WWWFile::DownloadPath& path) {
    // Hides the previous picture first, so it doesn't stay on display when there is no new path.
    profile->enabled = false;
    if (path) URLsControl::SetCdnTexture(profile, path);
}

void TopView::UpdateLevel(int level) { rank->text = std::to_string(level), nextRank->text = std::to_string(level + 1); }

void TopView::UpdateExp(int currentExp, int maxExp, bool isMaxLevel, const std::string& maxLevelText) {
    exp->fill = isMaxLevel ? 1 : Fraction(currentExp, maxExp);
    expNumber->text = isMaxLevel ? maxLevelText : WithCommas(currentExp) + " / " + WithCommas(maxExp);
    pointUntil->text = isMaxLevel ? maxLevelText : WithCommas(maxExp - currentExp);
    // Replaces the number written by UpdateLevel, so at the maximum level UpdateExp has to be
    // called after it.
    if (isMaxLevel) nextRank->text = maxLevelText;
}

void TopView::UpdateLivePoint(int nowPoint, int maxPoint) {
    livePoint->fill = Fraction(nowPoint, maxPoint);
    livePointNumberFull->text = "/" + WithCommas(maxPoint);
}

void TopView::ShowCount(host::Text* label, int value, int maxValue) {
    // Caps only the displayed number: 1200 with a maximum of 999 shows 999.
    label->text = WithCommas(std::min(value, maxValue));
}

void TopView::UpdateRemainingTime(DateTime timeLeft) {
    const int minute = timeLeft.Minute(), second = timeLeft.Second();
    // 5 minutes and 7 seconds give "05:07"; when both are zero, dashes are shown.
    remainingTime->text = minute || second ? fmt::format("{:02}:{:02}", minute, second) : "--:--";
    remaining->text = remainingTime->text;
}

void TopView::SetMark(EventType type, bool isVisible) {
    if (type != EventType::MyRoomAchievement) return;
    isAchievmentNew = isVisible;
    UpdateMarks();
}

void TopView::UpdateMarks() {
    // The badge appears in one place at a time: on the menu button while the menu is closed, and
    // on the achievement entry while it is open.
    menuMark->SetActive(isAchievmentNew && !expand->isSelfActive());
    achievementMark->SetActive(isAchievmentNew && expand->isSelfActive());
}

void TopView::SetMenuOpen(bool isOpen) {
    expand->SetActive(isOpen);
    UpdateMarks();
}

void TopView::OnSelect() {
    SetMenuOpen(!expand->isSelfActive());
    host::Canvas::Get().IgnoreSecondPress();
    DoEvent(EventType::Select);
}

void TopView::SetEffects(bool isActive) {
    for (host::SceneObject* effect : effects)
        if (effect) effect->SetActive(isActive);
}

void TopView::ShowDetail() {
    // A call while the panel is open doesn't extend its time.
    if (detailBase->isSelfActive()) return;
    constexpr float DetailShowTimeMax = 3;
    detailBase->SetActive(true);
    // The bar is passed as a parameter because parameters are copied into the coroutine, whereas
    // captures would be lost with the temporary lambda.
    hideDetailJob_ = Start([](TopView* topBar) -> host::Routine {
        co_await host::Seconds(DetailShowTimeMax);
        topBar->detailBase->SetActive(false);
    }(this));
}

bool TopView::CloseAll() {
    if (!expand->isActive() && !detailBase->isActive()) return false;
    SetMenuOpen(false);
    detailBase->SetActive(false);
    // Otherwise the old timer would go on: closed after one second and reopened at once, the panel
    // would vanish two seconds later.
    if (hideDetailJob_) hideDetailJob_->Stop();
    return true;
}

void TopView::AddFunctionTouchLock(std::function<void()> onTouched) {
    if (onTouched) touchLock->onClicked.Add(std::move(onTouched));
}

void TopView::HideTouchLock() {
    // Functions added for this lock must not run when the next one is touched.
    touchLock->onClicked.Clear();
    touchLock->object().SetActive(false);
}

void TopView::PlayConsumeTicket(int remainingHeadphones, std::function<void()> onFinished,
                                std::function<void()> playSound) {
    CoroutineTaskManager::AddTask(
        AnimatePayment(this, remainingHeadphones, std::move(onFinished), std::move(playSound)),
        [topBar = Ref(this)] { return !topBar; });
}

host::Routine TopView::AnimatePayment(Ref<TopView> topBar, int remainingHeadphones, std::function<void()> onFinished,
                                      std::function<void()> playSound) {
    constexpr float peakScale = 1.6f;
    host::SceneObject& animatedNumber = topBar->headphoneAnimText->object();
    // Moves the old count to the animated label and blanks the normal one, so the number isn't
    // shown twice.
    topBar->headphoneAnimText->text = std::exchange(topBar->headphone->text, "");
    animatedNumber.SetActive(true);
    host::Clips* animation = animatedNumber.Get<host::Clips>();
    animation->Play("consume");
    // If the bar is hidden, treat the animation as finished. Otherwise, this would wait until the bar is shown again.
    const auto isFinished = [&] { return !animatedNumber.isActive() || !animation->isPlaying(); };
    co_await host::NextFrame();
    // Also ends when the animation does, so the new count is set even if the peak scale is never
    // seen.
    co_await host::Until([&] { return animatedNumber.box.scale.x >= peakScale || isFinished(); });
    topBar->UpdateHeadphone(remainingHeadphones, ViewTunables::HeadphoneDisplayMaxCount);
    if (playSound) playSound();
    co_await host::Until(isFinished);
    animatedNumber.SetActive(false);
    if (onFinished) onFinished();
}

}
