#pragma once
#include "play/rules/play_setup.h"

#include <functional>

namespace velmorine {

// Runs the skills of the unit's cards during a play: each one waits, has a chance to fire, and stays active for a
// while.
class SkillControll {
public:
    using Roll = std::function<int()>;  // a number from 0 to 98

    void SetUnit(const std::array<std::optional<IngameCard>, kUnitSize>& cards);
    void Update(float deltaSec, const Roll& roll);

    bool IsExistSkill(int slot) const { return slots_[slot].data.has_value(); }
    const SkillDataWrapper::Data* GetSkillData(int slot) const;
    bool GetStart(int slot) const { return slots_[slot].isStart; }  // fired in the last step
    bool GetActive(int slot) const { return slots_[slot].isActive; }
    float GetResultActiveTime(int slot) const { return slots_[slot].resultActiveTime; }
    float GetResultActiveTimeRate(int slot) const;  // from 1 when it fires down to 0

    // A bit for each slot.
    uint32_t GetActiveSkillIndexOfUnit() const;
    uint32_t GetStartSkillIndexOfUnit() const;
    int GetSkillIndexToEnableIndex(int slot) const { return slots_[slot].enableIndex; }  // among the slots with a card

private:
    struct Slot {
        std::optional<SkillDataWrapper::Data> data;
        bool isStart = false, isActive = false;
        float resultActiveTime = 0, resultPeriodTime = 0;
        int enableIndex = 0;
    };
    std::array<Slot, kUnitSize> slots_;
};

}
