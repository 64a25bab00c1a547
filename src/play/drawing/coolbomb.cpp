/*
 * Shows bursts from a pool created in advance. Fire() picks a clip by judgement and
 * FireRepeating() limits held bursts by time; both go through ShowBurst(), while Update() advances
 * the timer and hides bursts.
 */
#include "play/drawing/coolbomb.h"

#include "host/layout/layout.h"

namespace velmorine {

void Coolbomb::OnCreated() {
    for (int i = 0; i < effectPoolSize; ++i) {
        auto burst = host::LoadLayout(effect);
        burst->SetActive(false);
        effectPool_.emplace_back(&object().AddChild(std::move(burst)));
        // Selects the clip with the most tracks first, so that switching to the others needs no new memory.
        effectPool_.back().ChangeAnim("SuperPerfect");
    }
}

void Coolbomb::ShowBurst(const std::string& clipName) {
    if (effectPool_.empty()) return;
    UICache& burst = effectPool_[currentPoolIndex_];
    burst.ChangeAnim(clipName);
    burst.AnimationPlayAndShow(true, true);
    // Slots are used in turn: with five, the sixth burst takes over slot 0, even if that one is
    // still playing.
    currentPoolIndex_ = (currentPoolIndex_ + 1) % static_cast<int>(effectPool_.size());
}

void Coolbomb::Fire(JUDGEMENT judgement) {
    static const std::string clipNames[] = {"Good", "Perfect", "SuperPerfect"};
    // Judgement 1 takes "Good" and 3 takes "SuperPerfect"; Miss shows nothing.
    if (judgement > JUDGEMENT::Miss) ShowBurst(clipNames[static_cast<int>(judgement) - 1]);
}

void Coolbomb::FireRepeating() {
    static const std::string clipName = "Held";
    if (playTick_ < longTick) return;
    playTick_ = 0;
    ShowBurst(clipName);
}

void Coolbomb::Update() {
    playTick_ += static_cast<float>(host::Clock::delta);
    for (UICache& burst : effectPool_) burst.AnimationAutoHide();
}

void Coolbomb::OnDisabled() {
    for (UICache& burst : effectPool_) burst.SetActive(false);
}

}
