#pragma once
#include "play/rules/play_setup.h"

#include <functional>

namespace velmorine {

// Runs the skills of the unit's cards. After a waiting time, each skill has a chance to activate, and then stays active
// for a while.
class SkillControll {
public:
    using PercentGetter = std::function<int()>;  // returns a random number from 0 to 98

    void SetUnit(const std::array<std::optional<IngameCard>, kCardsPerUnit>& cards);
    void Update(float deltaSec, const PercentGetter& getRandomPercent);

    bool IsExistSkill(int slot) const { return slots_[slot].data.has_value(); }
    const SkillDataWrapper::Data* GetSkillData(int slot) const;
    bool GetStart(int slot) const { return slots_[slot].isStart; }  // activated in the last Update
    bool GetActive(int slot) const { return slots_[slot].isActive; }
    float GetResultActiveTime(int slot) const { return slots_[slot].resultActiveTime; }
    float GetResultActiveTimeRate(int slot) const;  // fraction of the active time left: 1 on activation, 0 at the end

    // These two functions return bit masks with one bit per card slot.
    uint32_t GetActiveSkillIndexOfUnit() const;
    uint32_t GetStartSkillIndexOfUnit() const;
    // Returns the slot's index among the slots that have a card.
    int GetSkillIndexToEnableIndex(int slot) const { return slots_[slot].cardIndex; }

private:
    struct Slot {
        std::optional<SkillDataWrapper::Data> data;
        bool isStart = false, isActive = false;
        float resultActiveTime = 0, resultPeriodTime = 0;
        int cardIndex = 0;
    };
    std::array<Slot, kCardsPerUnit> slots_;
};

}
