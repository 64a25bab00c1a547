#pragma once
#include "masterdata/tables/user_levels.h"
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/profile/mission_progress.h"

namespace velmorine {

// One of the three missions that a player must complete to reach the next level.
struct Advancement {
    int16_t Level = 0;  // the player's current level
    int16_t Index = 0;  // number of the mission: 0, 1 or 2
    int64_t Value = 0;
    bool IsCompleted = false;

    UserLevel* Data() const { return UserLevelDataWrapper::GetData(Level); }
    Mission* MissionData() const {
        return Data() ? MissionDataWrapper::GetData(Data()->GetMissionCode(Index)) : nullptr;
    }
    int64_t ValueMax() const { return Data() ? Data()->GetMissionValue(Index) : 0; }
    std::string Description() const { return Data() ? Data()->GetMissionDescription(Index) : ""; }
    void IncreaseValue(int amount);

    bool IsAnimation() const;  // whether the mission has been completed, but the player hasn't seen this yet
    void SetAnimation(bool isAnimation) const;
};

// At the end of certain levels, players must complete missions or pay to reach the next level.
class AdvancementControl {
public:
    static void Open(const std::vector<LevelUpMissionEntity>& missions), Close();
    static inline bool IsOpened = false;
    static inline std::vector<velmorine::Advancement> DisplayList;  // sorted by Index

    using Code = Answer<int>;
    static Code GetAdvancement();                            // loads the missions
    static host::Routine CheckAdvancement(bool canAdvance);  // call this after the player has gained experience

    // These functions take the player to the next level, and store the rewards in ProvideControl under the tag "all".
    static Code Advancement();                      // call this when all missions are completed
    static Code ImmediatelyAdvancement(int price);  // price in diamonds; may return NOT_ENOUGH_DIAMOND

    // Advances the incomplete missions that count `type`. `getIncrease` returns the increment for each.
    static void GetMission(MissionType type, const MissionIncreaseFunction& getIncrease);
};

}
