/*
 * Picks each player's missions for the day, keeps them as one record per day and moves them from
 * progress to reward. GetDailyMissions() is the entry point for the handlers and for
 * UpdateDailyMissions(): it loads today's record or creates and saves it. The others change that
 * copy and must save it themselves. A mission goes from InProgress to RewardDue when its progress
 * reaches the target, and to RewardTaken when its reward is collected. Locked missions first have
 * to pass through UnlockMission().
 */
#include "goods.h"
#include "missions.h"
#include "network/command/profile.h"

#include <algorithm>
#include <map>

// Daily missions. Missions with the same orderIndex take turns from day to day, in the same order for all players. The
// player's level determines how many there are. The server can unlock one more for diamonds or an advertisement, but no
// screen offers this yet.
namespace velmorine::server {
namespace {

constexpr Sheet<ScheduleData> scheduleSheet{"scheduledata"};

// The numeric values 0 to 4 matter: missions are saved with them, and UnlockMission() compares
// them with the number in the request.
enum ScheduleStatus { BeforePayment, InProgress, RewardDue, RewardTaken, BeforeAd };

struct DailyMissions {
    int64_t day = -1;
    std::vector<ScheduleEntity> missions;
    static void VisitFields(auto& visit) {
        visit("number", &DailyMissions::day), visit("missions", &DailyMissions::missions);
    }
    // Ties the record to its day. GetDailyMissions() asks for the current day and creates a new
    // list if there is no record for it.
    int64_t OccurrenceId() const { return day; }
};
constexpr Shelf<EventRecords<DailyMissions>> dailyMissions{"schedule"};

int64_t MissionDay(const RequestContext& context) {
    // Shifts the start of the day to the configured hour. With the default of 2, a request at
    // 01:30 still belongs to the previous mission day.
    return DayOf(context.now - Setting(context, GameConfig::SCHEDULE_INIT_TIME, 2) * hour);
}

DailyMissions ChooseDailyMissions(RequestContext& context) {
    // The map sorts by orderIndex, so the lowest ones fill the player's slots first.
    std::map<int, std::vector<const ScheduleData*>> rowsByOrder;
    for (const ScheduleData& row : context.content.Rows(scheduleSheet)) rowsByOrder[row.index].push_back(&row);
    DailyMissions todaysMissions{.day = MissionDay(context)};
    int remainingSlotCount = context.RequireRow(levelSheet, context.player.level).scheduleMax;
    for (auto& [orderIndex, rows] : rowsByOrder) {
        if (remainingSlotCount < 0) break;
        // Example for scheduleMax = 3 and five order indexes: the first three missions are
        // InProgress, the fourth sees 0 and becomes BeforeAd, and the fifth sees -1 and ends the
        // loop.
        const ScheduleStatus status = remainingSlotCount-- > 0 ? InProgress : BeforeAd;
        // The day number selects the row: with three rows, day 20000 takes the one at index 2 and
        // day 20001 the one at index 0.
        todaysMissions.missions.push_back({.code = rows[size_t(todaysMissions.day) % rows.size()]->code,
                                           .progressId = context.store.NewId(),
                                           .status = status});
    }
    return todaysMissions;
}

DailyMissions GetDailyMissions(RequestContext& context) {
    auto todaysMissions = context.FindEventRecord(dailyMissions, 0, MissionDay(context));
    // Saving at once keeps the new progress IDs valid for later requests. It also fixes the number
    // of missions for the day, even if the player's level rises.
    if (!todaysMissions)
        context.SaveEventRecord(dailyMissions, 0, todaysMissions.emplace(ChooseDailyMissions(context)));
    return *todaysMissions;
}

// The result refers into `todaysMissions`, so changes through it last only if the caller saves
// that object.
ScheduleEntity& FindMission(DailyMissions& todaysMissions, int64_t progressId) {
    const auto found = std::ranges::find(todaysMissions.missions, progressId, &ScheduleEntity::progressId);
    Require(found != todaysMissions.missions.end(), ResponseCode::NOT_EXISTS_SCHEDULE);
    return *found;
}

ProvideWithExtraExp CollectMissionReward(RequestContext& context, int64_t progressId) {
    DailyMissions todaysMissions = GetDailyMissions(context);
    ScheduleEntity& mission = FindMission(todaysMissions, progressId);
    Require(mission.status == RewardDue, ResponseCode::NOT_EXISTS_SCHEDULE);  // makes the game reload the missions
    mission.status = RewardTaken;
    // Saved before the calls below. If one of them reaches UpdateDailyMissions(), that loads and
    // saves its own copy, which a later save of this one would overwrite.
    context.SaveEventRecord(dailyMissions, 0, todaysMissions);

    const ScheduleData& row = context.RequireRow(scheduleSheet, mission.code);
    ProvideWithExtraExp response;
    GiveItem(context, response.reward, row.item, row.quantity);
    // The event value is a percentage: 20 experience points at 150 become 30. Without an event,
    // 100 leaves them unchanged.
    GiveExp(context, response.reward,
            row.exp * GameEventValue(context, GameEventType::MISSION_EXP).value_or(100) / 100);
    AdvanceMissions(context, MissionType::SCHEDULE_COMPLETE);
    return response;
}

std::vector<ScheduleEntity> UnlockMission(RequestContext& context, int64_t progressId, int16_t requestedStatus) {
    DailyMissions todaysMissions = GetDailyMissions(context);
    ScheduleEntity& mission = FindMission(todaysMissions, progressId);
    // Rejects missions that are already unlocked, so that a finished one can't return to
    // InProgress and be rewarded twice.
    Require(mission.status == BeforeAd || mission.status == BeforePayment);
    // Players can also pay instead of watching an advertisement.
    Require(requestedStatus == mission.status || requestedStatus == BeforePayment);
    mission.status = InProgress;
    context.SaveEventRecord(dailyMissions, 0, todaysMissions);
    if (requestedStatus == BeforePayment)
        Pay(context, Currency::Diamond, int(Setting(context, GameConfig::SCHEDULE_DIAMOND_OPEN_COST, 10)));
    return GetDailyMissions(context).missions;
}

// The demo account has one rewarded mission, one with a reward to collect, one in progress and one that is locked.
void SetUpDemoSchedule(RequestContext& context) {
    DailyMissions todaysMissions = ChooseDailyMissions(context);
    for (size_t i = 0; i < todaysMissions.missions.size(); ++i) {
        ScheduleEntity& mission = todaysMissions.missions[i];
        const int target = context.RequireRow(scheduleSheet, mission.code).value;
        // Index 1 stays in progress and the locked mission stays locked. Index 0 gets a reward to
        // collect, and later unlocked ones count as rewarded.
        if (mission.status != InProgress || i == 1) continue;
        mission.status = i == 0 ? RewardDue : RewardTaken, mission.progress = target;
    }
    context.SaveEventRecord(dailyMissions, 0, todaysMissions);
}

}

void UpdateDailyMissions(RequestContext& context, const MissionIncreaseFunction& getIncrease) {
    DailyMissions todaysMissions = GetDailyMissions(context);
    bool hasChanged = false;
    for (ScheduleEntity& mission : todaysMissions.missions) {
        // Uses Find() instead of RequireRow(), so a mission whose row no longer exists is skipped
        // and doesn't make the whole request fail.
        const ScheduleData* row =
            mission.status == InProgress ? context.content.Find(scheduleSheet, mission.code) : nullptr;
        if (!row) continue;
        const missions::MissionProgress oldProgress{mission.progress, row->value};
        const int newProgress =
            int(missions::CalculateNewValue(oldProgress, getIncrease(row->conditionCode, oldProgress)));
        if (newProgress == mission.progress) continue;
        mission.progress = newProgress, hasChanged = true;
        // From here on the mission is no longer InProgress, so later triggers leave it alone until
        // the reward is collected.
        if (newProgress >= row->value) mission.status = RewardDue;
    }
    if (hasChanged) context.SaveEventRecord(dailyMissions, 0, todaysMissions);
}

void AddScheduleRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoSchedule);
    rules.AddHandler(ScheduleCommand::getScheduleData,
                     [](RequestContext& context) { return GetDailyMissions(context).missions; });
    rules.AddHandler(ScheduleCommand::getScheduleReward, CollectMissionReward);
    rules.AddHandler(ScheduleCommand::addScheduleOpen, UnlockMission);
}

}
