#pragma once
#include "records/entity/progress.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/profile/mission_offer.h"
#include "state/profile/mission_progress.h"

namespace velmorine {

enum class BeginnerMissionStatus : int32_t { Progress = 1, BeforeReward, Complete };

// The player's progress in a beginner mission.
struct BeginnerMission {
    int16_t Code = 0;
    BeginnerMissionDesign* Data = nullptr;  // null if the table has no such row
    BeginnerMissionStatus Status{};
    int CurrentValue = 0, EndValue = 0;

    static BeginnerMission From(const BeginnerMissionEntity& entity);
    void IncreaseValue(int amount);
    int Index() const { return Data ? Data->Index() : std::numeric_limits<int>::min(); }
    int16_t ValueMax() const { return Data ? Data->Value() : std::numeric_limits<int16_t>::min(); }
    int16_t IconType() const { return Data ? Data->IconType() : std::numeric_limits<int16_t>::min(); }
    std::string Name() const { return Data ? Data->Name() : ""; }
    std::string Description() const { return Data ? Data->Description() : ""; }
    std::string Uri() const { return Data ? Data->Uri() : ""; }
    Mission* MissionData() const { return Data ? Data->MissionData() : nullptr; }
};

// Missions for new players, without a time limit.
class BeginnerMissionControl {
public:
    static void Open(const std::vector<BeginnerMissionEntity>& missions), Close();
    static inline bool IsOpened = false;
    static inline std::vector<BeginnerMission> WholeList;  // all beginner missions, in the server's order
    // All beginner missions: first those with a reward to claim, then those in progress, then the completed ones.
    static inline std::vector<BeginnerMission*> DisplayList;
    static void UpdateDisplayList();

    using Code = Answer<int>;
    static Code GetBeginnerMissions();  // loads the missions
    // Claims the reward and adds it to ProvideControl under the tag "all".
    static Code GetReward(const BeginnerMission& mission);
    static Code CheckStatus();  // updates IsNewMark and tells the lobby whether any missions are left

    // Advances the missions of this type that are in progress. `getIncrease` returns by how much.
    static void GetMission(MissionType type, const MissionIncreaseFunction& getIncrease);
    static void BeginnerMissionControlComplete(int claimedCount);

    static inline NewMark IsNewMark{"BeginnerMission"};  // whether a reward can be claimed
    static void CheckNewMark();
};

}
