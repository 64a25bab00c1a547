#include "goods.h"
#include "messages.h"
#include "missions.h"
#include "network/command/account.h"
#include "network/command/profile.h"
#include "profile.h"

#include <algorithm>
#include <set>

// Each achievement has one or more steps, and progress carries over from step to step. Achievements with an end date
// start over when they recur.
namespace velmorine::server {
namespace {

constexpr Sheet<AchievementData> achievementSheet{"achievementdata"};

struct AchievementProgress {
    int64_t step = 0;  // code of the current step
    int64_t value = 0;
    bool isRewarded = false;  // the current step's reward has been collected or sent
    UnixMs endAt = 0;         // end of the season; 0 for permanent achievements
    static void VisitFields(auto& visit) {
        using Self = AchievementProgress;
        visit("step", &Self::step), visit("value", &Self::value), visit("isTaken", &Self::isRewarded);
        visit("endAt", &Self::endAt);
    }
    int64_t OccurrenceId() const { return endAt; }
};
constexpr Shelf<EventRecords<AchievementProgress>> achievementProgress{"achievements"};  // key: code of the first step

struct SyncState {
    bool isUpToDate = false;  // true if no achievement has made progress since the game last loaded the list
    static void VisitFields(auto& visit) { visit("isAll", &SyncState::isUpToDate); }
};
constexpr Shelf<SyncState> syncState{"achievementsTold"};

const AchievementData* NextStep(const RequestContext& context, const AchievementData& step) {
    return step.achievementLink ? context.content.Find(achievementSheet, int64_t{step.achievementLink}) : nullptr;
}

// Returns the first step of each achievement that is currently available.
std::vector<const AchievementData*> ListFirstSteps(const RequestContext& context) {
    std::set<int64_t> laterSteps;
    for (const AchievementData& row : context.content.Rows(achievementSheet)) laterSteps.insert(row.achievementLink);
    std::vector<const AchievementData*> firstSteps;
    for (const AchievementData& row : context.content.Rows(achievementSheet))
        if (!laterSteps.contains(row.code64) && IsActive(row, context.now)) firstSteps.push_back(&row);
    return firstSteps;
}

// Returns the player's progress in an achievement during one season. If the current step has been rewarded, moves on to
// the next step, which may have been added since.
AchievementProgress GetSeasonProgress(RequestContext& context, const AchievementData& firstStep, UnixMs endAt) {
    const AchievementProgress newProgress{.step = firstStep.code64, .endAt = endAt};
    AchievementProgress progress =
        context.FindEventRecord(achievementProgress, firstStep.code64, endAt).value_or(newProgress);
    const AchievementData* step = context.content.Find(achievementSheet, progress.step);
    if (!step) return newProgress;
    if (const AchievementData* nextStep = progress.isRewarded ? NextStep(context, *step) : nullptr)
        progress.step = nextStep->code64, progress.isRewarded = false;
    return progress;
}

AchievementProgress GetProgress(RequestContext& context, const AchievementData& firstStep) {
    return GetSeasonProgress(context, firstStep, firstStep.timeEndAt.value_or(0));
}

AchievementEntity ToEntity(const RequestContext& context, const AchievementProgress& progress) {
    return {progress.step, progress.value, !NextStep(context, context.RequireRow(achievementSheet, progress.step)),
            progress.isRewarded};
}

std::vector<AchievementEntity> ListAchievements(RequestContext& context) {
    std::vector<AchievementEntity> achievementList;
    for (const AchievementData* firstStep : ListFirstSteps(context))
        achievementList.push_back(ToEntity(context, GetProgress(context, *firstStep)));
    return achievementList;
}

std::vector<AchievementEntity> SyncAchievements(RequestContext& context) {
    context.Put(syncState, 0, SyncState{.isUpToDate = true});
    return ListAchievements(context);
}

void CheckAchievements(RequestContext& context, const std::vector<int64_t>& knownCodes) {
    Require(context.Get(syncState).value_or(SyncState()).isUpToDate, ResponseCode::NEED_ACHIEVEMENT_REFRESH);
    std::set<int64_t> currentCodes;
    for (const AchievementEntity& achievement : ListAchievements(context))
        currentCodes.insert(achievement.achievementCode);
    Require(currentCodes == std::set(knownCodes.begin(), knownCodes.end()), ResponseCode::NEED_ACHIEVEMENT_REFRESH);
}

AchievementRewardEntity CollectAchievementReward(RequestContext& context, int64_t achievementCode) {
    for (const AchievementData* firstStep : ListFirstSteps(context)) {
        AchievementProgress progress = GetProgress(context, *firstStep);
        if (progress.step != achievementCode) continue;
        const AchievementData& step = context.RequireRow(achievementSheet, achievementCode);
        Require(!progress.isRewarded, ResponseCode::ARLEADY_REWARD_ACHIEVEMENT);
        Require(progress.value >= step.value, ResponseCode::NOT_ENOUGH_ACHIEVEMENT_TARGET_VALUE);
        progress.isRewarded = true;
        context.SaveEventRecord(achievementProgress, firstStep->code64, progress);
        AchievementRewardEntity response;
        GiveItem(context, response.reward, step.item, step.quantity);
        GiveAchievementPictures(context, response.reward, achievementCode);
        AdvanceMissions(context, MissionType::ACHIEVEMENT_REWARD);
        static_cast<AchievementEntity&>(response) = ToEntity(context, GetProgress(context, *firstStep));
        return response;
    }
    // `achievementCode` isn't the current step of any achievement, usually because its reward was already collected or
    // its season is over.
    const AchievementData* row = context.content.Find(achievementSheet, achievementCode);
    throw RequestError{row && IsActive(*row, context.now) ? ResponseCode::ARLEADY_REWARD_ACHIEVEMENT
                                                          : ResponseCode::NEED_ACHIEVEMENT_REFRESH};
}

// Sends the uncollected rewards of completed steps as messages. Profile pictures are given to the player directly.
void SendEarnedRewards(RequestContext& context, const AchievementData& firstStep, UnixMs endAt) {
    for (;;) {
        AchievementProgress progress = GetSeasonProgress(context, firstStep, endAt);
        const AchievementData& step = context.RequireRow(achievementSheet, progress.step);
        if (progress.isRewarded || progress.value < step.value) return;
        progress.isRewarded = true;
        context.SaveEventRecord(achievementProgress, firstStep.code64, progress);
        SendItem(context, MessageTemplate::Achievement, step.item, step.quantity);
        Rewards ignoredRewards;
        GiveAchievementPictures(context, ignoredRewards, step.code64);
    }
}

// Gives the demo account a reward to collect in every third achievement. The others are incomplete.
void SetUpDemoAchievements(RequestContext& context) {
    for (int achievementIndex = 0; const AchievementData* firstStep : ListFirstSteps(context)) {
        const int64_t progressValue =
            achievementIndex++ % 3 ? firstStep->value * (achievementIndex % 5) / 6 : firstStep->value;
        context.SaveEventRecord(
            achievementProgress, firstStep->code64,
            AchievementProgress{
                .step = firstStep->code64, .value = progressValue, .endAt = firstStep->timeEndAt.value_or(0)});
    }
}

}

void UpdateAchievements(RequestContext& context, const MissionIncreaseFunction& getIncrease) {
    bool hasChanged = false;
    for (const AchievementData* firstStep : ListFirstSteps(context)) {
        // Skip unrelated achievements early. Checking the first step is enough, because all steps count the same
        // actions.
        if (getIncrease(firstStep->conditionCode, {0, firstStep->value}) < 1) continue;
        AchievementProgress progress = GetProgress(context, *firstStep);
        if (progress.isRewarded) continue;
        const AchievementData& step = context.RequireRow(achievementSheet, progress.step);
        const missions::MissionProgress oldProgress{progress.value, step.value};
        progress.value = missions::CalculateNewAchievementValue(
            oldProgress, getIncrease(step.conditionCode, oldProgress), !NextStep(context, step));
        if (progress.value == oldProgress.value) continue;
        context.SaveEventRecord(achievementProgress, firstStep->code64, progress), hasChanged = true;
    }
    if (hasChanged) context.Put(syncState, 0, SyncState());
}

void DeliverAchievementRewards(RequestContext& context) {
    for (const AchievementData& achievement : context.content.Rows(achievementSheet))
        for (const AchievementProgress& seasonProgress :
             context.Get(achievementProgress, achievement.code64).value_or(EventRecords<AchievementProgress>()).All())
            if (seasonProgress.endAt && seasonProgress.endAt < context.now)
                SendEarnedRewards(context, achievement, seasonProgress.endAt);
}

void AddAchievementRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoAchievements);
    rules.AddHandler(MyRoomCommand::getAchievements, SyncAchievements);
    rules.AddHandler(MyRoomCommand::checkAchievement, CheckAchievements);
    rules.AddHandler(MyRoomCommand::rewardAchievement, CollectAchievementReward);
    rules.AddHandler(AccountCommand::share,
                     [](RequestContext& context) { AdvanceMissions(context, MissionType::SHARED); });
}

}
