#pragma once
#include "masterdata/tables/user_levels.h"
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/profile/mission_progress.h"

namespace velmorine {

// One of the three missions that lead to the next rank (see AdvancementControl).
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

    bool IsAnimation() const;  // whether to show the animation for completing the mission
    void SetAnimation(bool isAnimation) const;
};

// A rank spans several levels. To get from its last level to the next rank, players must complete three missions or pay
// diamonds.
class AdvancementControl {
public:
    static void Open(const std::vector<LevelUpMissionEntity>& missions), Close();
    static inline bool IsOpened = false;
    static inline std::vector<velmorine::Advancement> DisplayList;  // sorted by Index

    using Code = Answer<int>;
    static Code GetAdvancement();  // loads the missions
    // Loads the missions if `canAdvance` is true. Call this after the player has gained experience.
    static host::Routine CheckAdvancement(bool canAdvance);

    // These functions take the player to the next rank and add the rewards to ProvideControl under the tag "all".
    static Code Advancement();                      // call this once all missions are completed
    static Code ImmediatelyAdvancement(int price);  // `price` is in diamonds; may return NOT_ENOUGH_DIAMOND

    // Advances the missions of this type that aren't completed. `getIncrease` returns by how much.
    static void GetMission(MissionType type, const MissionIncreaseFunction& getIncrease);
};

}
