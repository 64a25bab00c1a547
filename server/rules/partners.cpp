#include "goods.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "player.h"
#include "records/asset/missions.h"

#include <algorithm>

// Rewards from advertisements and partners.
namespace velmorine::server {
namespace {

constexpr Sheet<TapjoyRewardData> bonuses{"tapjoyrewarddata"};
constexpr Shelf<int64_t> bonusDays{"bonus"};  // key: row code; the day on which the player got the bonus
// The last two times at which the player got each slot's reward. One isn't enough, because the clock may be wrong for a
// while.
constexpr Shelf<int64_t> used{"ads"}, usedBefore{"adsbefore"};

constexpr int coolHours = 8, diamonds = 3;

int64_t LastUse(Visit& visit, ADType type) {
    int64_t last = 0;
    for (auto shelf : {used, usedBefore}) {
        const int64_t time = visit.Get(shelf, int(type)).value_or(0);
        // Ignores times far in the future, which were saved while the clock was ahead.
        if (time <= visit.now + coolHours * hour) last = std::max(last, time);
    }
    return last;
}

std::vector<ADInfo> Slots(Visit& visit) {
    std::vector<ADInfo> slots;
    for (const ADType type : {ADType::DIAMOND1, ADType::DIAMOND2, ADType::GAME_REWARD, ADType::SCHEDULE,
                              ADType::OFFER_WALL})  // the game has a button for the first one only
        slots.push_back({int16_t(type), type == ADType::DIAMOND1, LastUse(visit, type), coolHours});
    return slots;
}

Rewards TakePartnerReward(Visit& visit, ADType type) {
    Demand(type == ADType::DIAMOND1, ResponseCode::AD_NOT_MATCH_TYPE);
    Demand(LastUse(visit, type) + coolHours * hour < visit.now, ResponseCode::AD_ALREADY_TAKE_REWARD);
    visit.Put(usedBefore, int(type), visit.Get(used, int(type)).value_or(0));
    visit.Put(used, int(type), visit.now);
    Rewards rewards;
    Give(visit, rewards, ItemCategory::FreeDiamond, diamonds);
    return rewards;
}

Rewards TakeBonus(Visit& visit, int16_t code) {
    const TapjoyRewardData& bonus = visit.Row(bonuses, code);
    const int64_t today = DayOf(visit.now);
    Demand(bonus.rewardDate && DayOf(*bonus.rewardDate) == today, ResponseCode::DATE_MISMATCH);
    Demand(visit.Get(bonusDays, code).value_or(0) != today, ResponseCode::REWARD_RECEIVED);
    visit.Put(bonusDays, code, today);
    Rewards rewards;
    GiveRewards(visit, rewards, bonus.item);
    return rewards;
}

}

void AddPartners(Rules& rules) {
    rules.On(PromotionCommand::getAdminInfo, Slots);
    rules.On(PromotionCommand::provideAdminReward, TakePartnerReward);
    rules.On(TapJoyCommand::getReward, TakeBonus);
}

}
