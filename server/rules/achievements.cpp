#include "goods.h"
#include "messages.h"
#include "missions.h"
#include "network/command/account.h"
#include "network/command/profile.h"
#include "profile.h"

#include <algorithm>
#include <set>

// Achievements form chains, in which progress carries over from step to step. Those with an end date restart when they
// recur.
namespace velmorine::server {
namespace {

constexpr Sheet<AchievementData> sheet{"achievementdata"};

struct Chain {
    int64_t step = 0;  // code of the current step
    int64_t value = 0;
    bool isTaken = false;  // the current step's reward was collected
    UnixMs endAt = 0;      // end of the season; 0: permanent
    static void Fields(auto& f) {
        using T = Chain;
        f("step", &T::step), f("value", &T::value), f("isTaken", &T::isTaken), f("endAt", &T::endAt);
    }
    int64_t Time() const { return endAt; }
};
constexpr Shelf<Rounds<Chain>> chains{"achievements"};  // key: code of the first step

struct Told {
    bool isAll = false;  // the game has the latest progress; it can't count everything itself
    static void Fields(auto& f) { f("isAll", &Told::isAll); }
};
constexpr Shelf<Told> told{"achievementsTold"};

const AchievementData* Next(const RequestContext& context, const AchievementData& row) {
    return row.achievementLink ? context.content.Find(sheet, int64_t{row.achievementLink}) : nullptr;
}

// The first step of each chain that is available now.
std::vector<const AchievementData*> Heads(const RequestContext& context) {
    std::set<int64_t> later;
    for (const AchievementData& row : context.content.Rows(sheet)) later.insert(row.achievementLink);
    std::vector<const AchievementData*> heads;
    for (const AchievementData& row : context.content.Rows(sheet))
        if (!later.contains(row.code64) && IsOn(row, context.now)) heads.push_back(&row);
    return heads;
}

// The player's progress in a season. Once a reward is collected, the next step follows, even if it was only added
// later.
Chain ChainIn(RequestContext& context, const AchievementData& head, UnixMs endAt) {
    const Chain fresh{.step = head.code64, .endAt = endAt};
    Chain chain = context.GetRound(chains, head.code64, endAt).value_or(fresh);
    const AchievementData* step = context.content.Find(sheet, chain.step);
    if (!step) return fresh;
    if (const AchievementData* next = chain.isTaken ? Next(context, *step) : nullptr)
        chain.step = next->code64, chain.isTaken = false;
    return chain;
}

Chain ChainOf(RequestContext& context, const AchievementData& head) {
    return ChainIn(context, head, head.timeEndAt.value_or(0));
}

AchievementEntity Tell(const RequestContext& context, const Chain& chain) {
    return {chain.step, chain.value, !Next(context, context.Row(sheet, chain.step)), chain.isTaken};
}

std::vector<AchievementEntity> ListAchievements(RequestContext& context) {
    std::vector<AchievementEntity> all;
    for (const AchievementData* head : Heads(context)) all.push_back(Tell(context, ChainOf(context, *head)));
    return all;
}

std::vector<AchievementEntity> TellAll(RequestContext& context) {
    context.Put(told, 0, Told{true});
    return ListAchievements(context);
}

void Check(RequestContext& context, const std::vector<int64_t>& known) {
    Require(context.Get(told).value_or(Told()).isAll, ResponseCode::NEED_ACHIEVEMENT_REFRESH);
    std::set<int64_t> now;
    for (const AchievementEntity& each : ListAchievements(context)) now.insert(each.achievementCode);
    Require(now == std::set(known.begin(), known.end()), ResponseCode::NEED_ACHIEVEMENT_REFRESH);
}

AchievementRewardEntity RewardAchievement(RequestContext& context, int64_t code) {
    for (const AchievementData* head : Heads(context)) {
        Chain chain = ChainOf(context, *head);
        if (chain.step != code) continue;
        const AchievementData& step = context.Row(sheet, code);
        Require(!chain.isTaken, ResponseCode::ARLEADY_REWARD_ACHIEVEMENT);
        Require(chain.value >= step.value, ResponseCode::NOT_ENOUGH_ACHIEVEMENT_TARGET_VALUE);
        chain.isTaken = true;
        context.PutRound(chains, head->code64, chain);
        AchievementRewardEntity given;
        GiveItem(context, given.reward, step.item, step.quantity);
        GivePicturesOf(context, given.reward, code);
        Count(context, MissionType::ACHIEVEMENT_REWARD);
        static_cast<AchievementEntity&>(given) = Tell(context, ChainOf(context, *head));
        return given;
    }
    const AchievementData* row = context.content.Find(sheet, code);  // an earlier step, or a season that is over
    throw RequestError{row && IsOn(*row, context.now) ? ResponseCode::ARLEADY_REWARD_ACHIEVEMENT
                                                      : ResponseCode::NEED_ACHIEVEMENT_REFRESH};
}

// Sends the rewards of all steps that the player has completed. Profile pictures are granted immediately.
void SendReached(RequestContext& context, const AchievementData& head, UnixMs endAt) {
    for (;;) {
        Chain chain = ChainIn(context, head, endAt);
        const AchievementData& step = context.Row(sheet, chain.step);
        if (chain.isTaken || chain.value < step.value) return;
        chain.isTaken = true;
        context.PutRound(chains, head.code64, chain);
        SendItem(context, Letter::Achievement, step.item, step.quantity);
        Rewards pictures;
        GivePicturesOf(context, pictures, step.code64);
    }
}

// In the showcase, every third achievement has a reward to collect. The others are in progress.
void ShowAchievements(RequestContext& context) {
    for (int number = 0; const AchievementData* head : Heads(context)) {
        const int64_t value = number++ % 3 ? head->value * (number % 5) / 6 : head->value;
        context.PutRound(chains, head->code64,
                         Chain{.step = head->code64, .value = value, .endAt = head->timeEndAt.value_or(0)});
    }
}

}

void CountForAchievements(RequestContext& context, const MissionAmount& amount) {
    bool hasChanged = false;
    for (const AchievementData* head : Heads(context)) {
        if (amount(head->conditionCode, {0, head->value}) < 1) continue;  // all steps of a chain count the same actions
        Chain chain = ChainOf(context, *head);
        if (chain.isTaken) continue;
        const AchievementData& step = context.Row(sheet, chain.step);
        const missions::Standing before{chain.value, step.value};
        chain.value = missions::AdvanceAchievement(before, amount(step.conditionCode, before), !Next(context, step));
        if (chain.value == before.value) continue;
        context.PutRound(chains, head->code64, chain), hasChanged = true;
    }
    if (hasChanged) context.Put(told, 0, Told());
}

void DeliverAchievements(RequestContext& context) {
    for (const AchievementData& head : context.content.Rows(sheet))
        for (const Chain& season : context.Get(chains, head.code64).value_or(Rounds<Chain>()).All())
            if (season.endAt && season.endAt < context.now) SendReached(context, head, season.endAt);
}

void AddAchievements(Rules& rules) {
    rules.ForShowcase(ShowAchievements);
    rules.On(MyRoomCommand::getAchievements, TellAll);
    rules.On(MyRoomCommand::checkAchievement, Check);
    rules.On(MyRoomCommand::rewardAchievement, RewardAchievement);
    rules.On(AccountCommand::share, [](RequestContext& context) { Count(context, MissionType::SHARED); });
}

}
