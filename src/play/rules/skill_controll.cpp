#include "play/rules/skill_controll.h"

namespace velmorine {

void SkillControll::SetUnit(const std::array<std::optional<IngameCard>, kUnitSize>& cards) {
    int before = 0;
    for (int i = 0; i < kUnitSize; ++i) {
        slots_[i] = {};
        if (!cards[i]) continue;
        slots_[i].enableIndex = before++;
        if (!cards[i]->skill) continue;
        slots_[i].data = cards[i]->skill;
        slots_[i].resultPeriodTime = cards[i]->skill->ActivateDuration();
    }
}

void SkillControll::Update(float deltaSec, const Roll& roll) {
    for (auto& slot : slots_) {
        if (!slot.data) continue;
        slot.isStart = false;
        float& left = slot.isActive ? slot.resultActiveTime : slot.resultPeriodTime;
        left -= deltaSec;
        if (left >= 0) continue;
        if (!slot.isActive && roll() < slot.data->ActivatePercent()) {
            slot.isStart = slot.isActive = true;
            slot.resultActiveTime = slot.data->ActivateDuration();
        } else {
            slot.isActive = false, slot.resultActiveTime = 0;
            slot.resultPeriodTime = slot.data->ActivatePeriod();
        }
    }
}

const SkillDataWrapper::Data* SkillControll::GetSkillData(int slot) const {
    return slots_[slot].data ? &*slots_[slot].data : nullptr;
}

float SkillControll::GetResultActiveTimeRate(int slot) const {
    const auto& [data, isStart, isActive, left, period, index] = slots_[slot];
    return isActive && data->ActivateDuration() > 0 ? left / data->ActivateDuration() : 0;
}

uint32_t SkillControll::GetActiveSkillIndexOfUnit() const {
    uint32_t mask = 0;
    for (int i = 0; i < kUnitSize; ++i) mask |= static_cast<uint32_t>(slots_[i].isActive) << i;
    return mask;
}
uint32_t SkillControll::GetStartSkillIndexOfUnit() const {
    uint32_t mask = 0;
    for (int i = 0; i < kUnitSize; ++i) mask |= static_cast<uint32_t>(slots_[i].isStart) << i;
    return mask;
}

}
