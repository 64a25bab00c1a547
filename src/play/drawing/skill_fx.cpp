/*
 * Drives two skill displays. SkillFx shows one icon and a gauge that its caller updates through
 * Render(), which hides the object once no time is left. SkillNameFx queues names, and its
 * Update() shows them one by one, then hides the object when the queue is empty and the clip has
 * ended.
 */
#include "play/drawing/skill_fx.h"

namespace velmorine {

static void ShowOnly(const std::vector<UICache>& widgets, SkillType type) {
    // A type beyond the end of the list matches no index, so it hides all widgets.
    for (size_t i = 0; i < widgets.size(); ++i) widgets[i].SetActive(i == static_cast<size_t>(type));
}

void SkillFx::Initialize(SkillType type) {
    ShowOnly(SkillIcons, type);
    SetGauge(*Gauge, nullptr, 1);
    object().SetActive(false), object().SetActive(true);  // restarts the opening clip
}

void SkillFx::Render(float remainingFraction) {
    if (!object().isSelfActive()) return;
    SetGauge(*Gauge, nullptr, remainingFraction);
    UpdateGauge(*Gauge, nullptr);
    if (remainingFraction <= 0) object().SetActive(false);
}

void SkillNameFx::Add(SkillType type) {
    if (typeList_.empty()) object().SetActive(true);
    typeList_.push_back(type);
    // Makes the next name due as soon as time advances, even if the current one has had less than
    // its second.
    animTimer_ = 0;
}

void SkillNameFx::Clear() {
    typeList_.clear();
    object().SetActive(false);
}

void SkillNameFx::Update() {
    animTimer_ -= static_cast<float>(host::Clock::delta);
    if (animTimer_ >= 0) return;
    auto* clips = object().Get<host::Clips>();
    if (!typeList_.empty()) {
        ShowOnly(skillText, typeList_.front());
        typeList_.erase(typeList_.begin());
        if (clips) clips->Play("In");
        animTimer_ = 1;
    } else if (!clips || !clips->isPlaying()) {
        object().SetActive(false);
    }
}

}
