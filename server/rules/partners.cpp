#include "goods.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "player.h"
#include "records/asset/missions.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<TapjoyRewardData> partnerGiftSheet{"tapjoyrewarddata"};
constexpr Shelf<int64_t> partnerGiftDays{"bonus"};  // key: row code; value: last day on which the player got the gift
// When the player last received the reward of each advertisement slot, and the time before that. One time isn't enough,
// because the clock may be wrong for a while.
constexpr Shelf<int64_t> lastAdRewardTimes{"ads"}, previousAdRewardTimes{"adsbefore"};

constexpr int cooldownHours = 8, adDiamonds = 3;

int64_t LastAdRewardTime(RequestContext& context, ADType type) {
    int64_t lastTime = 0;
    for (auto shelf : {lastAdRewardTimes, previousAdRewardTimes}) {
        const int64_t time = context.Get(shelf, int(type)).value_or(0);
        // Ignores times far in the future, which were saved while the clock was ahead.
        if (time <= context.now + cooldownHours * hour) lastTime = std::max(lastTime, time);
    }
    return lastTime;
}

std::vector<ADInfo> ListAdSlots(RequestContext& context) {
    std::vector<ADInfo> adSlots;
    // Only the first type is available. Its button is in the lobby.
    for (const ADType type :
         {ADType::DIAMOND1, ADType::DIAMOND2, ADType::GAME_REWARD, ADType::SCHEDULE, ADType::OFFER_WALL})
        adSlots.push_back({int16_t(type), type == ADType::DIAMOND1, LastAdRewardTime(context, type), cooldownHours});
    return adSlots;
}

Rewards CollectAdReward(RequestContext& context, ADType type) {
    Require(type == ADType::DIAMOND1, ResponseCode::AD_NOT_MATCH_TYPE);
    Require(LastAdRewardTime(context, type) + cooldownHours * hour < context.now, ResponseCode::AD_ALREADY_TAKE_REWARD);
    context.Put(previousAdRewardTimes, int(type), context.Get(lastAdRewardTimes, int(type)).value_or(0));
    context.Put(lastAdRewardTimes, int(type), context.now);
    Rewards rewards;
    AddToBalance(context, rewards, ItemCategory::FreeDiamond, adDiamonds);
    return rewards;
}

Rewards CollectPartnerGift(RequestContext& context, int16_t giftCode) {
    const TapjoyRewardData& gift = context.RequireRow(partnerGiftSheet, giftCode);
    const int64_t today = DayOf(context.now);
    Require(gift.rewardDate && DayOf(*gift.rewardDate) == today, ResponseCode::DATE_MISMATCH);
    Require(context.Get(partnerGiftDays, giftCode).value_or(0) != today, ResponseCode::REWARD_RECEIVED);
    context.Put(partnerGiftDays, giftCode, today);
    Rewards rewards;
    GiveRewards(context, rewards, gift.item);
    return rewards;
}

}

void AddPartnerRules(Rules& rules) {
    rules.AddHandler(PromotionCommand::getAdminInfo, ListAdSlots);
    rules.AddHandler(PromotionCommand::provideAdminReward, CollectAdReward);
    rules.AddHandler(TapJoyCommand::getReward, CollectPartnerGift);
}

}
