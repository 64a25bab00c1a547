#include "goods.h"
#include "missions.h"
#include "network/command/profile.h"

#include <algorithm>
#include <map>

// Daily missions. Those with the same orderIndex alternate from day to day, in the same order for all players. The
// player's level determines how many there are. One more can be unlocked for diamonds or with an advertisement.
namespace velmorine::server {
namespace {

constexpr Sheet<ScheduleData> scheduleRows{"scheduledata"};

enum ScheduleStatus { BeforePayment, InProgress, RewardDue, RewardTaken, BeforeAd };

struct DailyMissions {
    int64_t number = -1;
    std::vector<ScheduleEntity> missions;
    static void VisitFields(auto& visit) {
        visit("number", &DailyMissions::number), visit("missions", &DailyMissions::missions);
    }
    int64_t Time() const { return number; }
};
constexpr Shelf<Occurrences<DailyMissions>> dailyMissions{"schedule"};

int64_t MissionDay(const RequestContext& context) {
    return DayOf(context.now - Setting(context, GameConfig::SCHEDULE_INIT_TIME, 2) * hour);
}

DailyMissions ChooseDailyMissions(RequestContext& context) {
    std::map<int, std::vector<const ScheduleData*>> rowsByPlace;
    for (const ScheduleData& row : context.content.Rows(scheduleRows)) rowsByPlace[row.index].push_back(&row);
    DailyMissions daily{.number = MissionDay(context)};
    int remaining = context.RequireRow(levels, context.player.level).scheduleMax;
    for (auto& [place, rows] : rowsByPlace) {
        if (remaining < 0) break;
        const ScheduleStatus status = remaining-- > 0 ? InProgress : BeforeAd;
        daily.missions.push_back({.code = rows[size_t(daily.number) % rows.size()]->code,
                                  .progressId = context.store.NewId(),
                                  .status = status});
    }
    return daily;
}

DailyMissions GetDailyMissions(RequestContext& context) {
    auto daily = context.GetOccurrence(dailyMissions, 0, MissionDay(context));
    if (!daily) context.PutOccurrence(dailyMissions, 0, daily.emplace(ChooseDailyMissions(context)));
    return *daily;
}

ScheduleEntity& FindMission(DailyMissions& daily, int64_t id) {
    const auto found = std::ranges::find(daily.missions, id, &ScheduleEntity::progressId);
    Require(found != daily.missions.end(), ResponseCode::NOT_EXISTS_SCHEDULE);
    return *found;
}

ProvideWithExtraExp CollectMissionReward(RequestContext& context, int64_t id) {
    DailyMissions daily = GetDailyMissions(context);
    ScheduleEntity& mission = FindMission(daily, id);
    Require(mission.status == RewardDue, ResponseCode::NOT_EXISTS_SCHEDULE);  // makes the game reload the missions
    mission.status = RewardTaken;
    context.PutOccurrence(dailyMissions, 0, daily);

    const ScheduleData& row = context.RequireRow(scheduleRows, mission.code);
    ProvideWithExtraExp response;
    GiveItem(context, response.reward, row.item, row.quantity);
    GiveExp(context, response.reward,
            row.exp * GameEventValue(context, GameEventType::MISSION_EXP).value_or(100) / 100);
    AdvanceMissions(context, MissionType::SCHEDULE_COMPLETE);
    return response;
}

std::vector<ScheduleEntity> UnlockMission(RequestContext& context, int64_t id, int16_t status) {
    DailyMissions daily = GetDailyMissions(context);
    ScheduleEntity& mission = FindMission(daily, id);
    Require(mission.status == BeforeAd || mission.status == BeforePayment);
    Require(status == mission.status || status == BeforePayment);  // paying can also replace an advertisement
    mission.status = InProgress;
    context.PutOccurrence(dailyMissions, 0, daily);
    if (status == BeforePayment)
        Pay(context, Currency::Diamond, int(Setting(context, GameConfig::SCHEDULE_DIAMOND_OPEN_COST, 10)));
    return GetDailyMissions(context).missions;
}

// In the showcase, one mission has a reward to collect, one is in progress, one is completed, and one is locked.
void SeedShowcaseSchedule(RequestContext& context) {
    DailyMissions daily = ChooseDailyMissions(context);
    for (size_t i = 0; i < daily.missions.size(); ++i) {
        ScheduleEntity& mission = daily.missions[i];
        const int target = context.RequireRow(scheduleRows, mission.code).value;
        if (mission.status != InProgress || i == 1) continue;
        mission.status = i == 0 ? RewardDue : RewardTaken, mission.progress = target;
    }
    context.PutOccurrence(dailyMissions, 0, daily);
}

}

void UpdateDailyMissions(RequestContext& context, const MissionIncreaseFunction& stepsFor) {
    DailyMissions daily = GetDailyMissions(context);
    bool hasChanged = false;
    for (ScheduleEntity& mission : daily.missions) {
        const ScheduleData* row =
            mission.status == InProgress ? context.content.Find(scheduleRows, mission.code) : nullptr;
        if (!row) continue;
        const missions::MissionProgress before{mission.progress, row->value};
        const int newProgress = int(missions::Advance(before, stepsFor(row->conditionCode, before)));
        if (newProgress == mission.progress) continue;
        mission.progress = newProgress, hasChanged = true;
        if (newProgress >= row->value) mission.status = RewardDue;
    }
    if (hasChanged) context.PutOccurrence(dailyMissions, 0, daily);
}

void AddScheduleRules(Rules& rules) {
    rules.ForShowcase(SeedShowcaseSchedule);
    rules.On(ScheduleCommand::getScheduleData,
             [](RequestContext& context) { return GetDailyMissions(context).missions; });
    rules.On(ScheduleCommand::getScheduleReward, CollectMissionReward);
    rules.On(ScheduleCommand::addScheduleOpen, UnlockMission);
}

}
