#pragma once
#include "masterdata/tables/user_levels.h"
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/profile/mission_progress.h"

namespace velmorine {

// One of the three missions that lead the player to the next level.
struct Advancement {
    int16_t Level = 0;  // that he is at
    int16_t Index = 0;  // 0, 1 or 2
    int64_t Value = 0;
    bool IsCompleted = false;

    UserLevel* Data() const { return UserLevelDataWrapper::GetData(Level); }
    Mission* MissionData() const {
        return Data() ? MissionDataWrapper::GetData(Data()->GetMissionCode(Index)) : nullptr;
    }
    int64_t ValueMax() const { return Data() ? Data()->GetMissionValue(Index) : 0; }
    std::string Description() const { return Data() ? Data()->GetMissionDescription(Index) : ""; }
    void IncreaseValue(int value);

    bool IsAnimation() const;  // the player has not seen yet that it is complete. Kept on the device
    void SetAnimation(bool isAnimation) const;
};

// At the end of some levels the player advances: by missions, or by paying for them.
class AdvancementControl {
public:
    static void Open(const std::vector<LevelUpMissionEntity>& told), Close();
    static inline bool IsOpened = false;
    static inline std::vector<velmorine::Advancement> DisplayList;  // by their numbers

    using Code = Answer<int>;
    static Code GetAdvancement();                            // from the server
    static host::Routine CheckAdvancement(bool canAdvance);  // after experience was given: anew, if he can

    // Advance. The rewards wait in ProvideControl under "all", the new level is announced.
    static Code Advancement();                      // all missions are complete
    static Code ImmediatelyAdvancement(int price);  // in diamonds; NOT_ENOUGH_DIAMOND

    // Counts further: `amount` says by how much, for each that counts `type` and is not complete.
    static void GetMission(MissionType type, const MissionAmount& amount);
};

}
