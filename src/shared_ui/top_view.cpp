#include "shared_ui/top_view.h"

#include "basic/tunables/view.h"
#include "basic/urls_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/number_text.h"
#include "host/clips/clips.h"

#include <fmt/format.h>

namespace velmorine {

static std::string Number(int value) { return StringExtension::ToCommaSeparatedStringI(value); }
static float Part(int value, int of) { return of > 0 ? std::clamp(float(value) / of, 0.f, 1.f) : 0; }

void TopView::UpdateProfile(const WWWFile::DownloadPath& path) {
    profile->enabled = false;
    if (path) URLsControl::SetCdnTexture(profile, path);
}

void TopView::UpdateLevel(int level) { rank->text = std::to_string(level), nextRank->text = std::to_string(level + 1); }

void TopView::UpdateExp(int value, int maxValue, bool isMaxLevel, const std::string& maxLevel) {
    exp->fill = isMaxLevel ? 1 : Part(value, maxValue);
    expNumber->text = isMaxLevel ? maxLevel : Number(value) + " / " + Number(maxValue);
    pointUntil->text = isMaxLevel ? maxLevel : Number(maxValue - value);
    if (isMaxLevel) nextRank->text = maxLevel;
}

void TopView::UpdateLivePoint(int nowPoint, int maxPoint) {
    livePoint->fill = Part(nowPoint, maxPoint);
    livePointNumberFull->text = "/" + Number(maxPoint);
}

void TopView::ShowCount(host::Text* text, int value, int maxValue) { text->text = Number(std::min(value, maxValue)); }

void TopView::UpdateRemainingTime(DateTime time) {
    const int minute = time.Minute(), second = time.Second();
    remainingTime->text = minute || second ? fmt::format("{:02}:{:02}", minute, second) : "--:--";
    remaining->text = remainingTime->text;
}

void TopView::SetMark(EventType type, bool isVisible) {
    if (type != EventType::MyRoomAchievement) return;
    isAchievmentNew = isVisible;
    ShowMarks();
}

void TopView::ShowMarks() {
    menuMark->SetActive(isAchievmentNew && !expand->activeSelf());
    achievementMark->SetActive(isAchievmentNew && expand->activeSelf());
}

void TopView::SetMenuOpen(bool isOpen) {
    expand->SetActive(isOpen);
    ShowMarks();
}

void TopView::OnSelect() {
    SetMenuOpen(!expand->activeSelf());
    host::Canvas::Get().IgnoreSecondPress();
    DoEvent(EventType::Select);
}

void TopView::SetEffects(bool isActive) {
    for (host::SceneObject* effect : effects)
        if (effect) effect->SetActive(isActive);
}

void TopView::ShowDetail() {
    if (detailBase->activeSelf()) return;
    constexpr float DetailShowTimeMax = 3;
    detailBase->SetActive(true);
    detailTime_ = Start([](TopView* bar) -> host::Routine {
        co_await host::Seconds(DetailShowTimeMax);
        bar->detailBase->SetActive(false);
    }(this));
}

bool TopView::CloseAll() {
    if (!expand->active() && !detailBase->active()) return false;
    SetMenuOpen(false);
    detailBase->SetActive(false);
    if (detailTime_) detailTime_->Stop();
    return true;
}

void TopView::AddFunctionTouchLock(std::function<void()> callback) {
    if (callback) touchLock->clicked.Add(std::move(callback));
}

void TopView::HideTouchLock() {
    touchLock->clicked.Clear();
    touchLock->object().SetActive(false);
}

void TopView::PlayConsumeTicket(int headphoneCount, std::function<void()> callback,
                                std::function<void()> soundCallback) {
    CoroutineTaskManager::AddTask(Consume(this, headphoneCount, std::move(callback), std::move(soundCallback)),
                                  [bar = Ref(this)] { return !bar; });
}

host::Routine TopView::Consume(Ref<TopView> bar, int headphoneCount, std::function<void()> callback,
                               std::function<void()> soundCallback) {
    constexpr float peak = 1.6f;
    host::SceneObject& leaping = bar->headphoneAnimText->object();
    bar->headphoneAnimText->text = std::exchange(bar->headphone->text, "");
    leaping.SetActive(true);
    host::Clips* leap = leaping.Get<host::Clips>();
    leap->Play("consume");
    const auto isOver = [&] { return !leaping.active() || !leap->playing(); };  // also if the bar is hidden
    co_await host::NextFrame();
    co_await host::Until([&] { return leaping.box.scale.x >= peak || isOver(); });
    bar->UpdateHeadphone(headphoneCount, ViewTunables::HeadphoneDisplayMaxCount);
    if (soundCallback) soundCallback();
    co_await host::Until(isOver);
    leaping.SetActive(false);
    if (callback) callback();
}

}
