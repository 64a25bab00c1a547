#pragma once
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/achievement_data.h"
#include "state/profile/mission_progress.h"

#include <deque>

namespace velmorine {

// How far the player is in one chain of achievements.
struct Achievement {
    AchievementStep* Data = nullptr;  // the step that he is at
    int64_t Value = 0;
    bool IsLast = false, IsCompleted = false;

    void SetAchievement(const AchievementEntity& told);
    void IncreaseValue(int value);
    int64_t Code() const { return Data ? Data->Code() : std::numeric_limits<int64_t>::min(); }
    int Index() const { return Data ? Data->Index() : std::numeric_limits<int>::min(); }
    int16_t Type() const { return Data ? Data->Type() : std::numeric_limits<int16_t>::min(); }
    std::string Name() const { return Data ? Data->Name() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
    Mission* MissionData() const { return Data ? Data->MissionData() : nullptr; }
    int64_t ValueMax() const { return Data ? Data->Value() : 0; }
    bool IsReceive() const { return Value >= ValueMax(); }  // its reward can be taken
};

// The player's achievements.
class AchievementControl {
public:
    static void Open(const std::vector<AchievementEntity>& told), Close();
    static inline bool IsOpened = false;
    static inline std::deque<Achievement> Map;                          // in the server's order
    static inline std::vector<Achievement*> DisplayList, CompleteList;  // until the next load
    static void UpdateDisplayList();
    static bool IsUpdateDisplayList();  // the time of one that is shown is over
    static std::vector<int64_t> GetAchievemtList();

    using Code = Answer<int>;
    static Code GetAchievements();                          // from the server
    static Code CheckAchievementsRefresh();                 // NEED_ACHIEVEMENT_REFRESH: they are to be loaded again
    static Code GetReward(const Achievement& achievement);  // which then waits in ProvideControl under "all"
    static Code AchieveSNSSharing();                        // the player has shared something

    // Counts further: `amount` says by how much, for each that counts `type` and is not complete.
    struct Progress {  // of one
        const Mission& mission;
        int64_t Value, ValueMax;
    };
    static void GetMission(MissionType type, const MissionAmount& amount);
    static void GetMission2(MissionType type, const std::function<int(const Progress& achievement)>& amount);

    static inline NewMark IsNewMark{"Achievement"};  // a reward waits
    static void CheckNewMark();
};

}
