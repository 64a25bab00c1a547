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

int64_t Today(const RequestContext& context) {
    return DayOf(context.now - Setting(context, GameConfig::SCHEDULE_INIT_TIME, 2) * hour);
}

Day Deal(RequestContext& context) {
    std::map<int, std::vector<const ScheduleData*>> places;
    for (const ScheduleData& row : context.content.Rows(scheduleRows)) places[row.index].push_back(&row);
    Day day{.number = Today(context)};
    int open = context.Row(levels, context.player.level).scheduleMax;
    for (auto& [place, rows] : places) {
        if (open < 0) break;
        const ScheduleStatus status = open-- > 0 ? Underway : BeforeAd;
        day.missions.push_back({.code = rows[size_t(day.number) % rows.size()]->code,
                                .progressId = context.store.NewId(),
                                .status = status});
    }
    return day;
}

Day DayOfPlayer(RequestContext& context) {
    auto day = context.GetRound(scheduleDays, 0, Today(context));
    if (!day) context.PutRound(scheduleDays, 0, day.emplace(Deal(context)));
    return *day;
}

ScheduleEntity& Find(Day& day, int64_t id) {
    const auto found = std::ranges::find(day.missions, id, &ScheduleEntity::progressId);
    Require(found != day.missions.end(), ResponseCode::NOT_EXISTS_SCHEDULE);
    return *found;
}

ProvideWithExtraExp RewardSchedule(RequestContext& context, int64_t id) {
    Day day = DayOfPlayer(context);
    ScheduleEntity& mission = Find(day, id);
    Require(mission.status == RewardDue, ResponseCode::NOT_EXISTS_SCHEDULE);  // makes the game reload the missions
    mission.status = RewardTaken;
    context.PutRound(scheduleDays, 0, day);

    const ScheduleData& row = context.Row(scheduleRows, mission.code);
    ProvideWithExtraExp given;
    GiveItem(context, given.reward, row.item, row.quantity);
    GiveExp(context, given.reward, row.exp * ValueOfEvent(context, GameEventType::MISSION_EXP).value_or(100) / 100);
    Count(context, MissionType::SCHEDULE_COMPLETE);
    return given;
}

std::vector<ScheduleEntity> OpenSchedule(RequestContext& context, int64_t id, int16_t status) {
    Day day = DayOfPlayer(context);
    ScheduleEntity& mission = Find(day, id);
    Require(mission.status == BeforeAd || mission.status == BeforePayment);
    Require(status == mission.status || status == BeforePayment);  // paying is always possible
    mission.status = Underway;
    context.PutRound(scheduleDays, 0, day);
    if (status == BeforePayment)
        Pay(context, Money::Diamond, int(Setting(context, GameConfig::SCHEDULE_DIAMOND_OPEN_COST, 10)));
    return DayOfPlayer(context).missions;
}

// In the showcase, one mission is in progress, one has a reward to collect, and the others are completed.
void ShowSchedule(RequestContext& context) {
    Day day = Deal(context);
    for (size_t i = 0; i < day.missions.size(); ++i) {
        ScheduleEntity& mission = day.missions[i];
        const int target = context.Row(scheduleRows, mission.code).value;
        if (mission.status != Underway || i == 1) continue;
        mission.status = i == 0 ? RewardDue : RewardTaken, mission.progress = target;
    }
    context.PutRound(scheduleDays, 0, day);
}

}

void CountForDay(RequestContext& context, const MissionAmount& amount) {
    Day day = DayOfPlayer(context);
    bool hasChanged = false;
    for (ScheduleEntity& mission : day.missions) {
        const ScheduleData* row =
            mission.status == Underway ? context.content.Find(scheduleRows, mission.code) : nullptr;
        if (!row) continue;
        const missions::Standing before{mission.progress, row->value};
        const int now = int(missions::Advance(before, amount(row->conditionCode, before)));
        if (now == mission.progress) continue;
        mission.progress = now, hasChanged = true;
        if (now >= row->value) mission.status = RewardDue;
    }
    if (hasChanged) context.PutRound(scheduleDays, 0, day);
}

void AddSchedule(Rules& rules) {
    rules.ForShowcase(ShowSchedule);
    rules.On(ScheduleCommand::getScheduleData, [](RequestContext& context) { return DayOfPlayer(context).missions; });
    rules.On(ScheduleCommand::getScheduleReward, RewardSchedule);
    rules.On(ScheduleCommand::addScheduleOpen, OpenSchedule);
}

}
