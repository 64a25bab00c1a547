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

const AchievementData* Next(const Visit& visit, const AchievementData& row) {
    return row.achievementLink ? visit.content.Find(sheet, int64_t{row.achievementLink}) : nullptr;
}

// The first step of each chain that is available now.
std::vector<const AchievementData*> Heads(const Visit& visit) {
    std::set<int64_t> later;
    for (const AchievementData& row : visit.content.Rows(sheet)) later.insert(row.achievementLink);
    std::vector<const AchievementData*> heads;
    for (const AchievementData& row : visit.content.Rows(sheet))
        if (!later.contains(row.code64) && IsOn(row, visit.now)) heads.push_back(&row);
    return heads;
}

// The player's progress in a season. Once a reward is collected, the next step follows, even if it was only added
// later.
Chain ChainIn(Visit& visit, const AchievementData& head, UnixMs endAt) {
    const Chain fresh{.step = head.code64, .endAt = endAt};
    Chain chain = visit.GetRound(chains, head.code64, endAt).value_or(fresh);
    const AchievementData* step = visit.content.Find(sheet, chain.step);
    if (!step) return fresh;
    if (const AchievementData* next = chain.isTaken ? Next(visit, *step) : nullptr)
        chain.step = next->code64, chain.isTaken = false;
    return chain;
}

Chain ChainOf(Visit& visit, const AchievementData& head) { return ChainIn(visit, head, head.timeEndAt.value_or(0)); }

AchievementEntity Tell(const Visit& visit, const Chain& chain) {
    return {chain.step, chain.value, !Next(visit, visit.Row(sheet, chain.step)), chain.isTaken};
}

std::vector<AchievementEntity> ListAchievements(Visit& visit) {
    std::vector<AchievementEntity> all;
    for (const AchievementData* head : Heads(visit)) all.push_back(Tell(visit, ChainOf(visit, *head)));
    return all;
}

std::vector<AchievementEntity> TellAll(Visit& visit) {
    visit.Put(told, 0, Told{true});
    return ListAchievements(visit);
}

void Check(Visit& visit, const std::vector<int64_t>& known) {
    Demand(visit.Get(told).value_or(Told()).isAll, ResponseCode::NEED_ACHIEVEMENT_REFRESH);
    std::set<int64_t> now;
    for (const AchievementEntity& each : ListAchievements(visit)) now.insert(each.achievementCode);
    Demand(now == std::set(known.begin(), known.end()), ResponseCode::NEED_ACHIEVEMENT_REFRESH);
}

AchievementRewardEntity RewardAchievement(Visit& visit, int64_t code) {
    for (const AchievementData* head : Heads(visit)) {
        Chain chain = ChainOf(visit, *head);
        if (chain.step != code) continue;
        const AchievementData& step = visit.Row(sheet, code);
        Demand(!chain.isTaken, ResponseCode::ARLEADY_REWARD_ACHIEVEMENT);
        Demand(chain.value >= step.value, ResponseCode::NOT_ENOUGH_ACHIEVEMENT_TARGET_VALUE);
        chain.isTaken = true;
        visit.PutRound(chains, head->code64, chain);
        AchievementRewardEntity given;
        GiveItem(visit, given.reward, step.item, step.quantity);
        GivePicturesOf(visit, given.reward, code);
        Count(visit, MissionType::ACHIEVEMENT_REWARD);
        static_cast<AchievementEntity&>(given) = Tell(visit, ChainOf(visit, *head));
        return given;
    }
    const AchievementData* row = visit.content.Find(sheet, code);  // an earlier step, or a season that is over
    throw Refusal{row && IsOn(*row, visit.now) ? ResponseCode::ARLEADY_REWARD_ACHIEVEMENT
                                               : ResponseCode::NEED_ACHIEVEMENT_REFRESH};
}

// Sends the rewards of all steps that the player has completed. Profile pictures are granted immediately.
void SendReached(Visit& visit, const AchievementData& head, UnixMs endAt) {
    for (;;) {
        Chain chain = ChainIn(visit, head, endAt);
        const AchievementData& step = visit.Row(sheet, chain.step);
        if (chain.isTaken || chain.value < step.value) return;
        chain.isTaken = true;
        visit.PutRound(chains, head.code64, chain);
        SendItem(visit, Letter::Achievement, step.item, step.quantity);
        Rewards pictures;
        GivePicturesOf(visit, pictures, step.code64);
    }
}

// In the showcase, every third achievement has a reward to collect. The others are in progress.
void ShowAchievements(Visit& visit) {
    for (int number = 0; const AchievementData* head : Heads(visit)) {
        const int64_t value = number++ % 3 ? head->value * (number % 5) / 6 : head->value;
        visit.PutRound(chains, head->code64,
                       Chain{.step = head->code64, .value = value, .endAt = head->timeEndAt.value_or(0)});
    }
}

}

void CountForAchievements(Visit& visit, const MissionAmount& amount) {
    bool hasChanged = false;
    for (const AchievementData* head : Heads(visit)) {
        if (amount(head->conditionCode, {0, head->value}) < 1) continue;  // all steps of a chain count the same actions
        Chain chain = ChainOf(visit, *head);
        if (chain.isTaken) continue;
        const AchievementData& step = visit.Row(sheet, chain.step);
        const missions::Standing before{chain.value, step.value};
        chain.value = missions::AdvanceAchievement(before, amount(step.conditionCode, before), !Next(visit, step));
        if (chain.value == before.value) continue;
        visit.PutRound(chains, head->code64, chain), hasChanged = true;
    }
    if (hasChanged) visit.Put(told, 0, Told());
}

void DeliverAchievements(Visit& visit) {
    for (const AchievementData& head : visit.content.Rows(sheet))
        for (const Chain& season : visit.Get(chains, head.code64).value_or(Rounds<Chain>()).All())
            if (season.endAt && season.endAt < visit.now) SendReached(visit, head, season.endAt);
}

void AddAchievements(Rules& rules) {
    rules.ForShowcase(ShowAchievements);
    rules.On(MyRoomCommand::getAchievements, TellAll);
    rules.On(MyRoomCommand::checkAchievement, Check);
    rules.On(MyRoomCommand::rewardAchievement, RewardAchievement);
    rules.On(AccountCommand::share, [](Visit& visit) { Count(visit, MissionType::SHARED); });
}

}
