/*
 * Loads the player into `context.player`, changes balances, experience and level there, and writes
 * the result back with SavePlayer(). LoadPlayer() must therefore run before the functions that
 * read the player. Loading, paying and levelling up share `lastHeadphoneCharge`, the time from
 * which headphones recharge; it has no meaning while the balance is full and is reset when
 * recharging can start again. Pay() also sets `hasPaid`, which makes later calls of AddToBalance()
 * stricter.
 */
#include "player.h"

#include "cards.h"
#include "items.h"
#include "messages.h"
#include "missions.h"
#include "records/asset/texts.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<GameConfigData> configurationSheet{"gameconfigdata"};

void RechargeHeadphones(RequestContext& context) {
    network::Player& player = context.player;
    const int maxHeadphones = context.RequireRow(levelSheet, player.level).headphoneMax;
    const int64_t headphoneCount = BalanceOf(context, Currency::Headphone);
    // Time to recharge one headphone, in milliseconds.
    const int64_t rechargePeriod = Setting(context, GameConfig::HEADPHONE_RECHARGE_PERIOD, 300'000);
    player.lastHeadphoneCharge = std::min(player.lastHeadphoneCharge, context.now);  // the clock may have been set back
    const int64_t elapsedTime = context.now - player.lastHeadphoneCharge;
    // A full balance leaves lastHeadphoneCharge as it is; Pay() and RaiseLevel() restart it when
    // there is room again. A period of 0 would cause a division by zero below.
    if (headphoneCount >= maxHeadphones || rechargePeriod <= 0 || elapsedTime < rechargePeriod) return;
    // Only whole periods count, and the remainder is kept for next time: after 700,000 ms with a
    // period of 300,000, the player gets 2 headphones and the last charge is set to 100,000 ms
    // ago. If the balance becomes full, the surplus time is dropped.
    const int64_t rechargedCount = elapsedTime / rechargePeriod;
    if (headphoneCount + rechargedCount < maxHeadphones)
        player.freeHeadphone += int(rechargedCount),
            player.lastHeadphoneCharge = context.now - elapsedTime % rechargePeriod;
    else player.freeHeadphone = maxHeadphones - player.headphone, player.lastHeadphoneCharge = context.now;
}

struct CurrencyInfo {
    int32_t network::Player::* paidField;
    int32_t network::Player::* freeField;            // null if the currency has no free part
    int notEnoughCode;                               // response code if the balance is too low
    MissionType missionType = MissionType::Unknown;  // the mission type that counts spending
};
const CurrencyInfo& GetCurrencyInfo(Currency currency) {
    using P = network::Player;
    // Indexed by Currency, so the order of the rows must match that enum.
    static const CurrencyInfo currencies[] = {
        {&P::diamond, &P::freeDiamond, ResponseCode::NOT_ENOUGH_DIAMOND, MissionType::DIAMOND_SPEND},
        {&P::ruby, &P::freeRuby, ResponseCode::NOT_ENOUGH_RUBY, MissionType::RUBY_SPEND},
        {&P::rhythmPoint, &P::freeRhythmPoint, ResponseCode::NOT_ENOUGH_RHYTHM_POINT, MissionType::RYTHEMPOINT_SPEND},
        {&P::headphone, &P::freeHeadphone, ResponseCode::NOT_ENOUGH_HEADPHONE, MissionType::HEADPHONE_SPEND},
        {&P::qx47_ruby, nullptr, ResponseCode::NOT_ENOUGH_QX47_RUBY},
        {&P::qx47_sapphire, nullptr, ResponseCode::NOT_ENOUGH_QX47_SAPPHIRE},
        {&P::qx47_emerald, nullptr, ResponseCode::NOT_ENOUGH_QX47_EMERALD},
    };
    return currencies[size_t(currency)];
}

}

int64_t Setting(const RequestContext& context, GameConfig key, int64_t fallback) {
    const GameConfigData* row = context.content.Find(configurationSheet, int64_t(key));
    return row ? row->integerValue.value_or(fallback) : fallback;
}

bool IsWithinFirstDays(const RequestContext& context, int days) {
    const bool isDemoAccount = !context.demoSetups.empty();  // the demo account doesn't count as new
    // Compares day numbers rather than spans of 24 hours, so an account created late in a day is
    // one day old early the next. If the clock was set back to before the creation, the age is
    // negative and the account doesn't count as new.
    const int64_t accountAgeDays = DayOf(context.now) - DayOf(context.player.createdAt);
    return !isDemoAccount && accountAgeDays >= 0 && accountAgeDays < days;
}

void LoadPlayer(RequestContext& context) {
    auto player = context.Get(players);
    Require(player.has_value(), ResponseCode::NOT_EXIST_USER);
    context.player = std::move(*player);
    RechargeHeadphones(context);
}

void SavePlayer(RequestContext& context) {
    // Without this check, a request that never loaded a player would store an empty one over the
    // real record.
    if (context.player.objectId) context.Put(players, 0, context.player);
}

Currency CurrencyOf(ItemCategory item) {
    switch (item) {
        case ItemCategory::PaidDiamond:
        case ItemCategory::FreeDiamond: return Currency::Diamond;
        case ItemCategory::PaidRuby:
        case ItemCategory::FreeRuby: return Currency::Ruby;
        case ItemCategory::PaidRhythmPoint:
        case ItemCategory::FreeRhythmPoint: return Currency::RhythmPoint;
        case ItemCategory::PaidHeadphone:
        case ItemCategory::FreeHeadphone: return Currency::Headphone;
        case ItemCategory::QX47_Ruby: return Currency::QX47_Ruby;
        case ItemCategory::QX47_Sapphire: return Currency::QX47_Sapphire;
        case ItemCategory::QX47_Emerald: return Currency::QX47_Emerald;
        default: throw RequestError{ResponseCode::EXCEPT};
    }
}

int64_t BalanceOf(const RequestContext& context, Currency currency) {
    const CurrencyInfo& currencyInfo = GetCurrencyInfo(currency);
    // Widened before adding, because the sum of two int32_t parts may not fit into int32_t.
    return int64_t{context.player.*currencyInfo.paidField} +
           (currencyInfo.freeField ? context.player.*currencyInfo.freeField : 0);
}

void Pay(RequestContext& context, Currency currency, int amount) {
    const CurrencyInfo& currencyInfo = GetCurrencyInfo(currency);
    // A currency without a free part uses a local 0 in its place, so the code below needs no
    // special case.
    int32_t noFreeBalance = 0, &paidBalance = context.player.*currencyInfo.paidField,
            &freeBalance = currencyInfo.freeField ? context.player.*currencyInfo.freeField : noFreeBalance;
    const int maxHeadphones = context.RequireRow(levelSheet, context.player.level).headphoneMax;
    Require(amount >= 0 && amount <= int64_t{paidBalance} + freeBalance, currencyInfo.notEnoughCode);
    // Noted before the payment, because recharging starts now only if the balance drops from full.
    // If it was already below the maximum, the current period simply goes on.
    const bool hadMaxHeadphones = currency == Currency::Headphone && BalanceOf(context, currency) >= maxHeadphones;
    // With 30 paid and 50 free, an amount of 40 takes all 30 paid and 10 free.
    const int paidAmount = std::min(paidBalance, amount);
    paidBalance -= paidAmount, freeBalance -= amount - paidAmount;
    if (hadMaxHeadphones && BalanceOf(context, currency) < maxHeadphones)
        context.player.lastHeadphoneCharge = context.now;
    // From here on, AddToBalance() rejects the request if an item doesn't fit, so that the player
    // doesn't pay for something that is lost. Payment must therefore come before the goods.
    context.hasPaid = true;
    AdvanceMissions(context, currencyInfo.missionType, amount);
}

void AddToBalance(RequestContext& context, Rewards& rewards, ItemCategory item, int quantity) {
    if (quantity <= 0) return;
    const auto balanceField = BalanceFieldOf(item);
    if (!balanceField) throw std::logic_error("no balance for the item category " + std::to_string(int(item)));
    int32_t& balance = context.player.*balanceField;
    Require(!context.hasPaid || quantity <= INT32_MAX - balance, ResponseCode::EXCEED_PURCHASE_PACKAGE_ITEM);
    // Without a payment, an item that would overflow the balance is cut to what fits, and
    // `rewards` lists the reduced quantity.
    quantity = std::min(quantity, INT32_MAX - balance);
    balance += quantity;
    rewards.push_back({.item = item, .quantity = quantity});
}

void GiveExp(RequestContext& context, Rewards& rewards, int exp) {
    network::Player& player = context.player;
    const int oldExp = player.exp;
    const UserLevelData* level = &context.RequireRow(levelSheet, player.level);
    int newExp = player.exp + std::max(exp, 0);
    // `expAccrue` is the total at which a level starts, and `exp` is what it takes to finish it; 0
    // marks the last level. With 1,000 and 200, a total of 1,250 reaches the next level, but is
    // cut to 1,200 if that level has another starType. One call can climb several levels.
    while (newExp >= level->expAccrue + level->exp) {
        const UserLevelData* nextLevel =
            level->exp ? context.content.Find(levelSheet, int16_t(level->code + 1)) : nullptr;
        const bool isNewRank = nextLevel && nextLevel->starType != level->starType;
        if (nextLevel && !isNewRank) {
            level = nextLevel;
            continue;
        }
        // Any surplus experience is lost: either the player must first advance to the next rank, or there is no higher
        // level.
        newExp = level->expAccrue + level->exp;
        if (isNewRank && !player.canPromotion) player.canPromotion = true, context.Push("canUserLevelUp");
        break;
    }
    player.exp = newExp;
    // Reports only what is left after the cut, and nothing if the player was already at the limit.
    if (newExp > oldExp) rewards.push_back({.item = ItemCategory::Exp, .quantity = newExp - oldExp});
    if (level->code != player.level) RaiseLevel(context, *level);
}

void RaiseLevel(RequestContext& context, const UserLevelData& newLevel) {
    network::Player& player = context.player;
    const UserLevelData& oldLevel = context.RequireRow(levelSheet, player.level);
    player.level = newLevel.code;
    // Adds the difference instead of setting the new maximum, which keeps any extra places the
    // player has.
    player.maxCardInvenCount += newLevel.inventoryMax - oldLevel.inventoryMax;
    // While the balance was full, the charge time wasn't kept up to date. Without this reset, a
    // higher maximum would let that idle time count as recharging.
    if (BalanceOf(context, Currency::Headphone) >= oldLevel.headphoneMax) player.lastHeadphoneCharge = context.now;
    context.Push("userLevelUp", player.level, player.lastHeadphoneCharge);
    AdvanceMissions(context, MissionType::USER_LEVEL_UP, newLevel.code - oldLevel.code);
}

// Creates and saves a card, but neither checks for room nor adds a reward; GiveCards() does both.
CardEntity CreateCard(RequestContext& context, int16_t designCode, CardGrade grade) {
    CardEntity card{.objectId = context.store.NewId(), .card = designCode, .grade = grade};
    card.growthType = context.RequireRow(cardDesignSheet, designCode).growthType;
    SetExp(context, card, 0);
    ApplyBenefits(context, card);
    SaveCard(context, card);
    return card;
}

void GiveCards(RequestContext& context, Rewards& rewards, ItemCategory packCategory,
               const std::vector<std::pair<int16_t, CardGrade>>& cardPicks) {
    // All or nothing: if even one card doesn't fit, all of them are sent, and neither a reward nor
    // mission progress is recorded here.
    if (!HasRoomForCards(context, cardPicks.size())) {
        SendCards(context, packCategory, cardPicks);
        return context.Push("sendCardPackInPostBox");
    }
    RecentProvide& reward = rewards.emplace_back();
    reward.item = packCategory, reward.quantity = int(cardPicks.size());
    for (auto& [code, grade] : cardPicks) {
        auto& grantedCard = reward.context.emplace_back();
        static_cast<CardEntity&>(grantedCard) = CreateCard(context, code, grade);
    }
    AdvanceMissions(context, MissionType::CARD_TAKE, reward.quantity);
}

}
