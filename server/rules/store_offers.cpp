#include "attendance.h"
#include "goods.h"
#include "network/command/store.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Products that are sold for real money. This server can't take payments, so it only gives out those that are free,
// within the limits in the tables.
namespace velmorine::server {
namespace {

constexpr Sheet<ComebackUserStoreData> comebackOffers{"comebackuserstoredata"};
constexpr Sheet<ConditionStoreData> conditionOffers{"popupstoredata"};
constexpr Sheet<DiamondStoreData> diamondOffers{"diamondstoredata"};
constexpr Sheet<DiamondStoreEventData> diamondEvents{"cashpurchaseeventdata"};

template <class Row> const Row& RequireFreeProduct(const RequestContext& context, Sheet<Row> sheet, int16_t code) {
    const Row* row = context.content.Find(sheet, code);
    Require(row && row->price == 0 && IsActive(*row, context.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *row;
}

// Checks the sale period, the account's age and the player's level. Only the game itself counts other actions, such as
// playing songs.
bool IsOffered(const RequestContext& context, const ConditionStoreData& row) {
    const bool isInTime = row.limitedDay == 0 || context.now <= context.player.createdAt + row.limitedDay * day;
    const bool hasLevel = row.actionType != ActionType::StarLevel || context.player.level >= row.actionCount;
    return IsActive(row, context.now) && isInTime && hasLevel;
}

int64_t PurchaseLimit(const ConditionStoreData& row) {
    if (!row.isLimited) return 1;
    return row.limitedCount ? row.limitedCount : INT64_MAX;
}

Rewards TakeConditionOffer(RequestContext& context, int16_t code) {
    const ConditionStoreData& row = RequireFreeProduct(context, conditionOffers, code);
    Require(IsOffered(context, row) && PurchaseLimit(row) != INT64_MAX, ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtCondition, row, PurchaseLimit(row));
    Rewards rewards;
    GivePackage(context, rewards, row.packageItem);
    return rewards;
}

Rewards TakeComebackOffer(RequestContext& context, int16_t code) {
    const ComebackUserStoreData& row = RequireFreeProduct(context, comebackOffers, code);
    Require(IsComebackActive(context), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtComeback, row, row.limitedCount);
    Rewards rewards;
    GivePackage(context, rewards, row.packageItem);
    return rewards;
}

// Events for the same product alternate, such as weekly gifts. Their purchases are all stored under the code of the
// first event, but counted separately by start time.
DiamondStoreEventData WithFirstEventCode(const RequestContext& context, DiamondStoreEventData event) {
    auto& events = context.content.Rows(diamondEvents);
    event.code = std::ranges::find(events, event.diamondStoreCode, &DiamondStoreEventData::diamondStoreCode)->code;
    return event;
}

Rewards TakeFreeDiamonds(RequestContext& context, int16_t code) {
    const DiamondStoreData& row = RequireFreeProduct(context, diamondOffers, code);
    auto& events = context.content.Rows(diamondEvents);
    const auto event = std::ranges::find_if(events, [&](const DiamondStoreEventData& candidate) {
        return candidate.diamondStoreCode == code && IsActive(candidate, context.now);
    });
    Require(event != events.end(), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtDiamondEvents, WithFirstEventCode(context, *event), event->buyCount);
    Rewards rewards;
    Give(context, rewards, ItemCategory::FreeDiamond, row.quantity + row.bonusQuantity);
    return rewards;
}

std::vector<PurchaseEventStatus> CountDiamondEventPurchases(RequestContext& context) {
    std::vector<PurchaseEventStatus> counts;
    for (const DiamondStoreEventData& event : context.content.Rows(diamondEvents))
        if (IsActive(event, context.now))
            counts.push_back(
                {event.code, int16_t(PurchaseCount(context, boughtDiamondEvents, WithFirstEventCode(context, event)))});
    return counts;
}

Rewards TakeFreeProduct(RequestContext& context, CashStore store, int16_t code) {
    switch (store) {
        case CashStore::Diamond: return TakeFreeDiamonds(context, code);
        case CashStore::Condition: return TakeConditionOffer(context, code);
        case CashStore::ComebackUser: return TakeComebackOffer(context, code);
        case CashStore::Recommend: {
            const RecommendStoreData& row = RequireFreeProduct(context, recommended, code);
            Require(row.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
            return GiveRecommendedProduct(context, row);
        }
    }
    throw RequestError{ResponseCode::NOT_AVAILABLE_PRODUCT};
}

void SeedShowcasePurchases(RequestContext& context) {  // one product is sold out for the showcase player
    for (const RecommendStoreData& row : context.content.Rows(recommended))
        if (!row.isPayCash && row.buyCount == 1 && row.sellType == ItemSellType::Normal)
            return CountPurchase(context, boughtRecommended, row, 1);
}

wire::Json CheckAvailability(RequestContext& context, const std::vector<int16_t>& codes) {
    auto availability = std::make_shared<nlohmann::json>(nlohmann::json::object());
    for (const int16_t code : codes) {
        const ConditionStoreData* row = context.content.Find(conditionOffers, code);
        (*availability)[std::to_string(code)] =
            row && IsOffered(context, *row) && PurchaseCount(context, boughtCondition, *row) < PurchaseLimit(*row);
    }
    return availability;
}

}

std::vector<ComebackUserStoreBuyCount> ComebackPurchases(RequestContext& context) {
    return ListPurchaseCounts(context, comebackOffers, boughtComeback, &ComebackUserStoreBuyCount::buyCount);
}

void ResetComebackPurchases(RequestContext& context) {
    for (const ComebackUserStoreData& row : context.content.Rows(comebackOffers))
        context.Remove(boughtComeback, row.code);
}

void AddStoreOfferRules(Rules& rules) {
    rules.ForShowcase(SeedShowcasePurchases);
    rules.On(StoreCommand::buyCash, TakeFreeProduct);
    rules.On(StoreCommand::isAvailablePopupStore, CheckAvailability);
    rules.On(StoreCommand::getConditionStoreBuyCount, [](RequestContext& context) {
        return ListPurchaseCounts(context, conditionOffers, boughtCondition, &ConditionStoreBuyCount::buyCount);
    });
    rules.On(StoreCommand::getPurchaseEvent, CountDiamondEventPurchases);
}

}
