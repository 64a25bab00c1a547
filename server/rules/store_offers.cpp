#include "attendance.h"
#include "goods.h"
#include "network/command/store.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Products with a price in real money. This server can't take payments, so it only gives out those that are free,
// within the limits in the tables.
namespace velmorine::server {
namespace {

constexpr Sheet<ComebackUserStoreData> comebackOffers{"comebackuserstoredata"};
constexpr Sheet<ConditionStoreData> conditionOffers{"popupstoredata"};
constexpr Sheet<DiamondStoreData> diamondOffers{"diamondstoredata"};
constexpr Sheet<DiamondStoreEventData> diamondEvents{"cashpurchaseeventdata"};

template <class Row> const Row& Free(const RequestContext& context, Sheet<Row> sheet, int16_t code) {
    const Row* row = context.content.Find(sheet, code);
    Require(row && row->price == 0 && IsOn(*row, context.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *row;
}

// Only checks conditions of the account. The game itself counts what the player has done today.
bool IsOffered(const RequestContext& context, const ConditionStoreData& row) {
    const bool isInTime = row.limitedDay == 0 || context.now <= context.player.createdAt + row.limitedDay * day;
    const bool hasLevel = row.actionType != ActionType::StarLevel || context.player.level >= row.actionCount;
    return IsOn(row, context.now) && isInTime && hasLevel;
}

int64_t LimitOf(const ConditionStoreData& row) {
    if (!row.isLimited) return 1;
    return row.limitedCount ? row.limitedCount : INT64_MAX;
}

Rewards TakeCondition(RequestContext& context, int16_t code) {
    const ConditionStoreData& row = Free(context, conditionOffers, code);
    Require(IsOffered(context, row) && LimitOf(row) != INT64_MAX, ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtCondition, row, LimitOf(row));
    Rewards rewards;
    GivePackage(context, rewards, row.packageItem);
    return rewards;
}

Rewards TakeComebackOffer(RequestContext& context, int16_t code) {
    const ComebackUserStoreData& row = Free(context, comebackOffers, code);
    Require(HasComeBack(context), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtComeback, row, row.limitedCount);
    Rewards rewards;
    GivePackage(context, rewards, row.packageItem);
    return rewards;
}

// Events for the same product alternate, such as weekly gifts. Their purchases are all stored under the code of the
// first event, but counted separately by start time.
DiamondStoreEventData Counted(const RequestContext& context, DiamondStoreEventData event) {
    auto& events = context.content.Rows(diamondEvents);
    event.code = std::ranges::find(events, event.diamondStoreCode, &DiamondStoreEventData::diamondStoreCode)->code;
    return event;
}

Rewards TakeDiamonds(RequestContext& context, int16_t code) {
    const DiamondStoreData& row = Free(context, diamondOffers, code);
    auto& events = context.content.Rows(diamondEvents);
    const auto event = std::ranges::find_if(events, [&](const DiamondStoreEventData& each) {
        return each.diamondStoreCode == code && IsOn(each, context.now);
    });
    Require(event != events.end(), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(context, boughtDiamondEvents, Counted(context, *event), event->buyCount);
    Rewards rewards;
    Give(context, rewards, ItemCategory::FreeDiamond, row.quantity + row.bonusQuantity);
    return rewards;
}

std::vector<PurchaseEventStatus> DiamondEventCounts(RequestContext& context) {
    std::vector<PurchaseEventStatus> counts;
    for (const DiamondStoreEventData& event : context.content.Rows(diamondEvents))
        if (IsOn(event, context.now))
            counts.push_back({event.code, int16_t(CountOf(context, boughtDiamondEvents, Counted(context, event)))});
    return counts;
}

Rewards TakeForNothing(RequestContext& context, CashStore store, int16_t code) {
    switch (store) {
        case CashStore::Diamond: return TakeDiamonds(context, code);
        case CashStore::Condition: return TakeCondition(context, code);
        case CashStore::ComebackUser: return TakeComebackOffer(context, code);
        case CashStore::Recommend: {
            const RecommendStoreData& row = Free(context, recommended, code);
            Require(row.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
            return GiveRecommended(context, row);
        }
    }
    throw RequestError{ResponseCode::NOT_AVAILABLE_PRODUCT};
}

void ShowPurchases(RequestContext& context) {  // one product is sold out for the showcase player
    for (const RecommendStoreData& row : context.content.Rows(recommended))
        if (!row.isPayCash && row.buyCount == 1 && row.sellType == ItemSellType::Normal)
            return CountPurchase(context, boughtRecommended, row, 1);
}

wire::Json AreAvailable(RequestContext& context, const std::vector<int16_t>& codes) {
    auto answers = std::make_shared<nlohmann::json>(nlohmann::json::object());
    for (const int16_t code : codes) {
        const ConditionStoreData* row = context.content.Find(conditionOffers, code);
        (*answers)[std::to_string(code)] =
            row && IsOffered(context, *row) && CountOf(context, boughtCondition, *row) < LimitOf(*row);
    }
    return answers;
}

}

std::vector<ComebackUserStoreBuyCount> ComebackPurchases(RequestContext& context) {
    return CountsOf(context, comebackOffers, boughtComeback, &ComebackUserStoreBuyCount::buyCount);
}

void ForgetComebackPurchases(RequestContext& context) {
    for (const ComebackUserStoreData& row : context.content.Rows(comebackOffers))
        context.Remove(boughtComeback, row.code);
}

void AddStoreOffers(Rules& rules) {
    rules.ForShowcase(ShowPurchases);
    rules.On(StoreCommand::buyCash, TakeForNothing);
    rules.On(StoreCommand::isAvailablePopupStore, AreAvailable);
    rules.On(StoreCommand::getConditionStoreBuyCount, [](RequestContext& context) {
        return CountsOf(context, conditionOffers, boughtCondition, &ConditionStoreBuyCount::buyCount);
    });
    rules.On(StoreCommand::getPurchaseEvent, DiamondEventCounts);
}

}
