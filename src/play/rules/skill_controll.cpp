/*
 * Runs one independent timer per card slot, which swings between waiting and active. SetUnit
 * copies the skills into the slots, each Update then advances the timers, and the getters report
 * the state that the last Update left behind. Slots without a skill are skipped and stay inactive.
 */
#include "play/rules/skill_controll.h"

namespace velmorine {

void SkillControll::SetUnit(const std::array<std::optional<IngameCard>, kCardsPerUnit>& cards) {
    int cardIndex = 0;
    for (int slot = 0; slot < kCardsPerUnit; ++slot) {
        slots_[slot] = {};
        if (!cards[slot]) continue;
        slots_[slot].cardIndex = cardIndex++;
        if (!cards[slot]->skill) continue;
        slots_[slot].data = cards[slot]->skill;
        slots_[slot].resultPeriodTime = cards[slot]->skill->ActivateDuration();
    }
}

void SkillControll::Update(float deltaSec, const PercentGetter& getRandomPercent) {
    for (auto& slot : slots_) {
        if (!slot.data) continue;
        slot.isStart = false;
        // Only the countdown of the current state runs. Time past zero is dropped, not carried
        // over into the next state.
        float& remainingSec = slot.isActive ? slot.resultActiveTime : slot.resultPeriodTime;
        remainingSec -= deltaSec;
        if (remainingSec >= 0) continue;
        // A number is drawn only when a wait runs out. With a percentage of 30, draws from 0 to 29
        // activate the skill. A higher draw starts a new wait, as does the end of an active phase.
        if (!slot.isActive && getRandomPercent() < slot.data->ActivatePercent()) {
            slot.isStart = slot.isActive = true;
            slot.resultActiveTime = slot.data->ActivateDuration();
        } else {
            slot.isActive = false, slot.resultActiveTime = 0;
            slot.resultPeriodTime = slot.data->ActivatePeriod();
        }
    }
}

const SkillDataWrapper::Data* SkillControll::GetSkillData(int slot) const {
    // Points into the slot, so the next SetUnit makes it stale.
    return slots_[slot].data ? &*slots_[slot].data : nullptr;
}

float SkillControll::GetResultActiveTimeRate(int slot) const {
    const auto& [skill, isStart, isActive, remainingSec, periodSec, cardIndex] = slots_[slot];
    // `isActive` is only set on slots with a skill, so `skill` can be dereferenced after it. With
    // 2 of 8 seconds left, the result is 0.25.
    return isActive && skill->ActivateDuration() > 0 ? remainingSec / skill->ActivateDuration() : 0;
}

uint32_t SkillControll::GetActiveSkillIndexOfUnit() const {
    uint32_t mask = 0;
    for (int slot = 0; slot < kCardsPerUnit; ++slot) mask |= static_cast<uint32_t>(slots_[slot].isActive) << slot;
    return mask;
}
// Update clears `isStart` again on its next run, so read this after each Update or activations are
// missed.
uint32_t SkillControll::GetStartSkillIndexOfUnit() const {
    uint32_t mask = 0;
    for (int slot = 0; slot < kCardsPerUnit; ++slot) mask |= static_cast<uint32_t>(slots_[slot].isStart) << slot;
    return mask;
}

}
