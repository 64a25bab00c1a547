#pragma once
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/achievement_data.h"
#include "state/profile/mission_progress.h"

#include <deque>

namespace velmorine {

// The player's progress in an achievement.
struct Achievement {
    AchievementStep* Data = nullptr;  // the current step
    int64_t Value = 0;
    bool IsLast = false, IsCompleted = false;

    void SetAchievement(const AchievementEntity& entity);
    void IncreaseValue(int amount);
    int64_t Code() const { return Data ? Data->Code() : std::numeric_limits<int64_t>::min(); }
    int Index() const { return Data ? Data->Index() : std::numeric_limits<int>::min(); }
    int16_t Type() const { return Data ? Data->Type() : std::numeric_limits<int16_t>::min(); }
    std::string Name() const { return Data ? Data->Name() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
    Mission* MissionData() const { return Data ? Data->MissionData() : nullptr; }
    int64_t ValueMax() const { return Data ? Data->Value() : 0; }
    bool IsReceive() const { return Value >= ValueMax(); }  // whether the current step's target has been reached
};

class AchievementControl {
public:
    static void Open(const std::vector<AchievementEntity>& achievements), Close();
    static inline bool IsOpened = false;
    static inline std::deque<Achievement> Map;  // in the server's order
    // Pointers to elements of Map. They are only valid until the next call of Open() or Close().
    static inline std::vector<Achievement*> DisplayList, CompleteList;
    static void UpdateDisplayList();
    static bool IsUpdateDisplayList();  // whether a listed achievement has expired, so that the list must be reloaded
    static std::vector<int64_t> GetAchievemtList();

    using Code = Answer<int>;
    static Code GetAchievements();  // loads the achievements
    // Returns NEED_ACHIEVEMENT_REFRESH if the achievements must be reloaded.
    static Code CheckAchievementsRefresh();
    // Claims the reward and adds it to ProvideControl under the tag "all".
    static Code GetReward(const Achievement& achievement);
    static Code AchieveSNSSharing();  // call this when the player has shared something

    // These functions advance the achievements of this type, except for those whose last reward has been claimed.
    // `getIncrease` returns by how much.
    struct Progress {  // progress in a single achievement
        const Mission& mission;
        int64_t Value, ValueMax;
    };
    static void GetMission(MissionType type, const MissionIncreaseFunction& getIncrease);
    static void GetMission2(MissionType type, const std::function<int(const Progress& achievement)>& getIncrease);

    static inline NewMark IsNewMark{"Achievement"};  // whether a reward can be claimed
    static void CheckNewMark();
};

}
