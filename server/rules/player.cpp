#include "player.h"

#include "cards.h"
#include "items.h"
#include "messages.h"
#include "missions.h"
#include "records/asset/texts.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<GameConfigData> configuration{"gameconfigdata"};

void BringHeadphonesBack(RequestContext& context) {
    network::Player& player = context.player;
    const int most = context.Row(levels, player.level).headphoneMax;
    const int64_t count = Has(context, Money::Headphone);
    const int64_t term = Setting(context, GameConfig::HEADPHONE_RECHARGE_PERIOD, 300'000);  // ms
    player.lastHeadphoneCharge = std::min(player.lastHeadphoneCharge, context.now);  // the clock may have been set back
    const int64_t passed = context.now - player.lastHeadphoneCharge;
    if (count >= most || term <= 0 || passed < term) return;
    const int64_t back = passed / term;
    if (count + back < most)
        player.freeHeadphone += int(back), player.lastHeadphoneCharge = context.now - passed % term;
    else player.freeHeadphone = most - player.headphone, player.lastHeadphoneCharge = context.now;
}

struct Purse {
    int32_t network::Player::*paid, network::Player::*free;  // `free` is null if the currency has no free part
    int missing;                                             // response code if there isn't enough
    MissionType spending = MissionType::Unknown;             // the mission type that counts spending
};
const Purse& PurseOf(Money money) {
    using P = network::Player;
    static const Purse purses[] = {
        {&P::diamond, &P::freeDiamond, ResponseCode::NOT_ENOUGH_DIAMOND, MissionType::DIAMOND_SPEND},
        {&P::ruby, &P::freeRuby, ResponseCode::NOT_ENOUGH_RUBY, MissionType::RUBY_SPEND},
        {&P::rhythmPoint, &P::freeRhythmPoint, ResponseCode::NOT_ENOUGH_RHYTHM_POINT, MissionType::RYTHEMPOINT_SPEND},
        {&P::headphone, &P::freeHeadphone, ResponseCode::NOT_ENOUGH_HEADPHONE, MissionType::HEADPHONE_SPEND},
        {&P::qx47_ruby, nullptr, ResponseCode::NOT_ENOUGH_QX47_RUBY},
        {&P::qx47_sapphire, nullptr, ResponseCode::NOT_ENOUGH_QX47_SAPPHIRE},
        {&P::qx47_emerald, nullptr, ResponseCode::NOT_ENOUGH_QX47_EMERALD},
    };
    return purses[size_t(money)];
}

}

int64_t Setting(const RequestContext& context, GameConfig key, int64_t otherwise) {
    const GameConfigData* row = context.content.Find(configuration, int64_t(key));
    return row ? row->integerValue.value_or(otherwise) : otherwise;
}

bool IsInFirstDays(const RequestContext& context, int days) {
    const bool isShowcase = !context.gifts.empty();  // its player counts as a long-time player
    const int64_t since = DayOf(context.now) - DayOf(context.player.createdAt);
    return !isShowcase && since >= 0 && since < days;
}

void LoadPlayer(RequestContext& context) {
    auto player = context.Get(players);
    Require(player.has_value(), ResponseCode::NOT_EXIST_USER);
    context.player = std::move(*player);
    BringHeadphonesBack(context);
}

void SavePlayer(RequestContext& context) {
    if (context.player.objectId) context.Put(players, 0, context.player);
}

Money MoneyOf(ItemCategory item) {
    switch (item) {
        case ItemCategory::PaidDiamond:
        case ItemCategory::FreeDiamond: return Money::Diamond;
        case ItemCategory::PaidRuby:
        case ItemCategory::FreeRuby: return Money::Ruby;
        case ItemCategory::PaidRhythmPoint:
        case ItemCategory::FreeRhythmPoint: return Money::RhythmPoint;
        case ItemCategory::PaidHeadphone:
        case ItemCategory::FreeHeadphone: return Money::Headphone;
        case ItemCategory::QX47_Ruby: return Money::QX47_Ruby;
        case ItemCategory::QX47_Sapphire: return Money::QX47_Sapphire;
        case ItemCategory::QX47_Emerald: return Money::QX47_Emerald;
        default: throw RequestError{ResponseCode::EXCEPT};
    }
}

int64_t Has(const RequestContext& context, Money money) {
    const Purse& purse = PurseOf(money);
    return int64_t{context.player.*purse.paid} + (purse.free ? context.player.*purse.free : 0);
}

void Pay(RequestContext& context, Money money, int amount) {
    const Purse& purse = PurseOf(money);
    int32_t none = 0, &paid = context.player.*purse.paid, &free = purse.free ? context.player.*purse.free : none;
    const int most = context.Row(levels, context.player.level).headphoneMax;
    Require(amount >= 0 && amount <= int64_t{paid} + free, purse.missing);
    const bool wasFull = money == Money::Headphone && Has(context, money) >= most;
    const int fromPaid = std::min(paid, amount);
    paid -= fromPaid, free -= amount - fromPaid;
    if (wasFull && Has(context, money) < most) context.player.lastHeadphoneCharge = context.now;
    context.hasPaid = true;
    Count(context, purse.spending, amount);
}

void Give(RequestContext& context, Rewards& rewards, ItemCategory item, int quantity) {
    if (quantity <= 0) return;
    const auto counter = CounterOf(item);
    if (!counter) throw std::logic_error("no counter for the item category " + std::to_string(int(item)));
    int32_t& count = context.player.*counter;
    Require(!context.hasPaid || quantity <= INT32_MAX - count, ResponseCode::EXCEED_PURCHASE_PACKAGE_ITEM);
    quantity = std::min(quantity, INT32_MAX - count);
    count += quantity;
    rewards.push_back({.item = item, .quantity = quantity});
}

void GiveExp(RequestContext& context, Rewards& rewards, int exp) {
    network::Player& player = context.player;
    const int before = player.exp;
    const UserLevelData* level = &context.Row(levels, player.level);
    int total = player.exp + std::max(exp, 0);
    while (total >= level->expAccrue + level->exp) {  // past the end of this level
        const UserLevelData* next = level->exp ? context.content.Find(levels, int16_t(level->code + 1)) : nullptr;
        const bool isNewRank = next && next->starType != level->starType;
        if (next && !isNewRank) {
            level = next;
            continue;
        }
        total = level->expAccrue + level->exp;  // the surplus is lost: a new rank requires a promotion
        if (isNewRank && !player.canPromotion) player.canPromotion = true, context.Tell("canUserLevelUp");
        break;
    }
    player.exp = total;
    if (total > before) rewards.push_back({.item = ItemCategory::Exp, .quantity = total - before});
    if (level->code != player.level) RiseTo(context, *level);
}

void RiseTo(RequestContext& context, const UserLevelData& level) {
    network::Player& player = context.player;
    const UserLevelData& old = context.Row(levels, player.level);
    player.level = level.code;
    player.maxCardInvenCount += level.inventoryMax - old.inventoryMax;
    if (Has(context, Money::Headphone) >= old.headphoneMax) player.lastHeadphoneCharge = context.now;
    context.Tell("userLevelUp", player.level, player.lastHeadphoneCharge);
    Count(context, MissionType::USER_LEVEL_UP, level.code - old.code);
}

CardEntity NewCard(RequestContext& context, int16_t code, CardGrade grade) {
    CardEntity card{.objectId = context.store.NewId(), .card = code, .grade = grade};
    card.growthType = context.Row(allCards, code).growthType;
    SetExp(context, card, 0);
    AddExtras(context, card);
    KeepCard(context, card);
    return card;
}

void GiveCards(RequestContext& context, Rewards& rewards, ItemCategory pack,
               const std::vector<std::pair<int16_t, CardGrade>>& which) {
    if (!HasRoomFor(context, which.size())) {
        SendCards(context, pack, which);
        return context.Tell("sendCardPackInPostBox");
    }
    RecentProvide& reward = rewards.emplace_back();
    reward.item = pack, reward.quantity = int(which.size());
    for (auto& [code, grade] : which) {
        auto& grantedCard = reward.context.emplace_back();
        static_cast<CardEntity&>(grantedCard) = NewCard(context, code, grade);
    }
    Count(context, MissionType::CARD_TAKE, reward.quantity);
}

}
