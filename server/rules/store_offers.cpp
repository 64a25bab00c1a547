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

template <class Row> const Row& Free(const Visit& visit, Sheet<Row> sheet, int16_t code) {
    const Row* row = visit.content.Find(sheet, code);
    Demand(row && row->price == 0 && IsOn(*row, visit.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *row;
}

// Only checks conditions of the account. The game itself counts what the player has done today.
bool IsOffered(const Visit& visit, const ConditionStoreData& row) {
    const bool isInTime = row.limitedDay == 0 || visit.now <= visit.player.createdAt + row.limitedDay * day;
    const bool hasLevel = row.actionType != ActionType::StarLevel || visit.player.level >= row.actionCount;
    return IsOn(row, visit.now) && isInTime && hasLevel;
}

int64_t LimitOf(const ConditionStoreData& row) {
    if (!row.isLimited) return 1;
    return row.limitedCount ? row.limitedCount : INT64_MAX;
}

Rewards TakeCondition(Visit& visit, int16_t code) {
    const ConditionStoreData& row = Free(visit, conditionOffers, code);
    Demand(IsOffered(visit, row) && LimitOf(row) != INT64_MAX, ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(visit, boughtCondition, row, LimitOf(row));
    Rewards rewards;
    GivePackage(visit, rewards, row.packageItem);
    return rewards;
}

Rewards TakeComebackOffer(Visit& visit, int16_t code) {
    const ComebackUserStoreData& row = Free(visit, comebackOffers, code);
    Demand(HasComeBack(visit), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(visit, boughtComeback, row, row.limitedCount);
    Rewards rewards;
    GivePackage(visit, rewards, row.packageItem);
    return rewards;
}

// Events for the same product alternate, such as weekly gifts. Their purchases are all stored under the code of the
// first event, but counted separately by start time.
DiamondStoreEventData Counted(const Visit& visit, DiamondStoreEventData event) {
    auto& events = visit.content.Rows(diamondEvents);
    event.code = std::ranges::find(events, event.diamondStoreCode, &DiamondStoreEventData::diamondStoreCode)->code;
    return event;
}

Rewards TakeDiamonds(Visit& visit, int16_t code) {
    const DiamondStoreData& row = Free(visit, diamondOffers, code);
    auto& events = visit.content.Rows(diamondEvents);
    const auto event = std::ranges::find_if(events, [&](const DiamondStoreEventData& each) {
        return each.diamondStoreCode == code && IsOn(each, visit.now);
    });
    Demand(event != events.end(), ResponseCode::NOT_AVAILABLE_PRODUCT);
    CountPurchase(visit, boughtDiamondEvents, Counted(visit, *event), event->buyCount);
    Rewards rewards;
    Give(visit, rewards, ItemCategory::FreeDiamond, row.quantity + row.bonusQuantity);
    return rewards;
}

std::vector<PurchaseEventStatus> DiamondEventCounts(Visit& visit) {
    std::vector<PurchaseEventStatus> counts;
    for (const DiamondStoreEventData& event : visit.content.Rows(diamondEvents))
        if (IsOn(event, visit.now))
            counts.push_back({event.code, int16_t(CountOf(visit, boughtDiamondEvents, Counted(visit, event)))});
    return counts;
}

Rewards TakeForNothing(Visit& visit, CashStore store, int16_t code) {
    switch (store) {
        case CashStore::Diamond: return TakeDiamonds(visit, code);
        case CashStore::Condition: return TakeCondition(visit, code);
        case CashStore::ComebackUser: return TakeComebackOffer(visit, code);
        case CashStore::Recommend: {
            const RecommendStoreData& row = Free(visit, recommended, code);
            Demand(row.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
            return GiveRecommended(visit, row);
        }
    }
    throw Refusal{ResponseCode::NOT_AVAILABLE_PRODUCT};
}

void ShowPurchases(Visit& visit) {  // one product is sold out for the showcase player
    for (const RecommendStoreData& row : visit.content.Rows(recommended))
        if (!row.isPayCash && row.buyCount == 1 && row.sellType == ItemSellType::Normal)
            return CountPurchase(visit, boughtRecommended, row, 1);
}

wire::Json AreAvailable(Visit& visit, const std::vector<int16_t>& codes) {
    auto answers = std::make_shared<nlohmann::json>(nlohmann::json::object());
    for (const int16_t code : codes) {
        const ConditionStoreData* row = visit.content.Find(conditionOffers, code);
        (*answers)[std::to_string(code)] =
            row && IsOffered(visit, *row) && CountOf(visit, boughtCondition, *row) < LimitOf(*row);
    }
    return answers;
}

}

std::vector<ComebackUserStoreBuyCount> ComebackPurchases(Visit& visit) {
    return CountsOf(visit, comebackOffers, boughtComeback, &ComebackUserStoreBuyCount::buyCount);
}

void ForgetComebackPurchases(Visit& visit) {
    for (const ComebackUserStoreData& row : visit.content.Rows(comebackOffers)) visit.Remove(boughtComeback, row.code);
}

void AddStoreOffers(Rules& rules) {
    rules.ForShowcase(ShowPurchases);
    rules.On(StoreCommand::buyCash, TakeForNothing);
    rules.On(StoreCommand::isAvailablePopupStore, AreAvailable);
    rules.On(StoreCommand::getConditionStoreBuyCount, [](Visit& visit) {
        return CountsOf(visit, conditionOffers, boughtCondition, &ConditionStoreBuyCount::buyCount);
    });
    rules.On(StoreCommand::getPurchaseEvent, DiamondEventCounts);
}

}
