#include "goods.h"
#include "missions.h"
#include "network/command/profile.h"

#include <algorithm>
#include <map>

// Daily missions. Those with the same orderIndex alternate from day to day, so all players have the same ones. The
// player's level determines how many there are. One more can be unlocked for diamonds or with an advertisement.
namespace velmorine::server {
namespace {

constexpr Sheet<ScheduleData> scheduleRows{"scheduledata"};

enum ScheduleStatus { BeforePayment, Underway, RewardDue, RewardTaken, BeforeAd };

struct Day {
    int64_t number = -1;
    std::vector<ScheduleEntity> missions;
    static void Fields(auto& f) { f("number", &Day::number), f("missions", &Day::missions); }
    int64_t Time() const { return number; }
};
constexpr Shelf<Rounds<Day>> scheduleDays{"schedule"};

int64_t Today(const Visit& visit) {
    return DayOf(visit.now - Setting(visit, GameConfig::SCHEDULE_INIT_TIME, 2) * hour);
}

Day Deal(Visit& visit) {
    std::map<int, std::vector<const ScheduleData*>> places;
    for (const ScheduleData& row : visit.content.Rows(scheduleRows)) places[row.index].push_back(&row);
    Day day{.number = Today(visit)};
    int open = visit.Row(levels, visit.player.level).scheduleMax;
    for (auto& [place, rows] : places) {
        if (open < 0) break;
        const ScheduleStatus status = open-- > 0 ? Underway : BeforeAd;
        day.missions.push_back({.code = rows[size_t(day.number) % rows.size()]->code,
                                .progressId = visit.store.NewId(),
                                .status = status});
    }
    return day;
}

Day DayOfPlayer(Visit& visit) {
    auto day = visit.GetRound(scheduleDays, 0, Today(visit));
    if (!day) visit.PutRound(scheduleDays, 0, day.emplace(Deal(visit)));
    return *day;
}

ScheduleEntity& Find(Day& day, int64_t id) {
    const auto found = std::ranges::find(day.missions, id, &ScheduleEntity::progressId);
    Demand(found != day.missions.end(), ResponseCode::NOT_EXISTS_SCHEDULE);
    return *found;
}

ProvideWithExtraExp RewardSchedule(Visit& visit, int64_t id) {
    Day day = DayOfPlayer(visit);
    ScheduleEntity& mission = Find(day, id);
    Demand(mission.status == RewardDue, ResponseCode::NOT_EXISTS_SCHEDULE);  // makes the game reload the missions
    mission.status = RewardTaken;
    visit.PutRound(scheduleDays, 0, day);

    const ScheduleData& row = visit.Row(scheduleRows, mission.code);
    ProvideWithExtraExp given;
    GiveItem(visit, given.reward, row.item, row.quantity);
    GiveExp(visit, given.reward, row.exp * ValueOfEvent(visit, GameEventType::MISSION_EXP).value_or(100) / 100);
    Count(visit, MissionType::SCHEDULE_COMPLETE);
    return given;
}

std::vector<ScheduleEntity> OpenSchedule(Visit& visit, int64_t id, int16_t status) {
    Day day = DayOfPlayer(visit);
    ScheduleEntity& mission = Find(day, id);
    Demand(mission.status == BeforeAd || mission.status == BeforePayment);
    Demand(status == mission.status || status == BeforePayment);  // paying is always possible
    mission.status = Underway;
    visit.PutRound(scheduleDays, 0, day);
    if (status == BeforePayment)
        Pay(visit, Money::Diamond, int(Setting(visit, GameConfig::SCHEDULE_DIAMOND_OPEN_COST, 10)));
    return DayOfPlayer(visit).missions;
}

// In the showcase, one mission is in progress, one has a reward to collect, and the others are completed.
void ShowSchedule(Visit& visit) {
    Day day = Deal(visit);
    for (size_t i = 0; i < day.missions.size(); ++i) {
        ScheduleEntity& mission = day.missions[i];
        const int target = visit.Row(scheduleRows, mission.code).value;
        if (mission.status != Underway || i == 1) continue;
        mission.status = i == 0 ? RewardDue : RewardTaken, mission.progress = target;
    }
    visit.PutRound(scheduleDays, 0, day);
}

}

void CountForDay(Visit& visit, const MissionAmount& amount) {
    Day day = DayOfPlayer(visit);
    bool hasChanged = false;
    for (ScheduleEntity& mission : day.missions) {
        const ScheduleData* row = mission.status == Underway ? visit.content.Find(scheduleRows, mission.code) : nullptr;
        if (!row) continue;
        const missions::Standing before{mission.progress, row->value};
        const int now = int(missions::Advance(before, amount(row->conditionCode, before)));
        if (now == mission.progress) continue;
        mission.progress = now, hasChanged = true;
        if (now >= row->value) mission.status = RewardDue;
    }
    if (hasChanged) visit.PutRound(scheduleDays, 0, day);
}

void AddSchedule(Rules& rules) {
    rules.ForShowcase(ShowSchedule);
    rules.On(ScheduleCommand::getScheduleData, [](Visit& visit) { return DayOfPlayer(visit).missions; });
    rules.On(ScheduleCommand::getScheduleReward, RewardSchedule);
    rules.On(ScheduleCommand::addScheduleOpen, OpenSchedule);
}

}
