/*
 * Hands out zero-priced products of the cash stores and reports which offers are open and how
 * often they were taken. A purchase enters through TakeFreeProduct, which picks the function for
 * the store; that function looks up the row, checks its conditions, records the purchase with its
 * limit and then gives the goods. The listing handlers read the same purchase records that the
 * limits are checked against, so both have to use the same shelf and key for a product.
 */
#include "attendance.h"
#include "goods.h"
#include "network/command/store.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

// Products sold for real money. This server can't accept payments, so players can only get the free ones.
namespace velmorine::server {
namespace {

constexpr Sheet<ComebackUserStoreData> comebackOfferSheet{"comebackuserstoredata"};
constexpr Sheet<ConditionStoreData> conditionOfferSheet{"popupstoredata"};
constexpr Sheet<DiamondStoreData> diamondOfferSheet{"diamondstoredata"};
constexpr Sheet<DiamondStoreEventData> diamondEventSheet{"cashpurchaseeventdata"};

// An unknown code, a price other than 0 and an inactive sale all end in the same error. The null
// test has to come first because the other two read the row. The result refers to the row in the
// content and isn't a copy.
template <class Row>
const Row& RequireFreeProduct(const RequestContext& context, Sheet<Row> sheet, int16_t productCode) {
    const Row* product = context.content.Find(sheet, productCode);
    Require(product && product->price == 0 && IsActive(*product, context.now), ResponseCode::NOT_AVAILABLE_PRODUCT);
    return *product;
}

// Checks the sale period, the account's age and the player's level. Whether the player has played enough songs, for
// example, is only checked by the game.
bool IsOffered(const RequestContext& context, const ConditionStoreData& offer) {
    // A limitedDay of 0 means that the account's age doesn't matter. Otherwise, the last moment is
    // included: with limitedDay 3, the offer is open up to exactly three days after the account
    // was created.
    const bool isWithinLimitedDays =
        offer.limitedDay == 0 || context.now <= context.player.createdAt + offer.limitedDay * day;
    // Only StarLevel offers are tested, with actionCount as the lowest level: for 10, level 10
    // passes and level 9 fails. Other action types pass here.
    const bool hasLevel = offer.actionType != ActionType::StarLevel || context.player.level >= offer.actionCount;
    return IsActive(offer, context.now) && isWithinLimitedDays && hasLevel;
}

// An offer that isn't marked as limited can be taken once. A limited one with count 3 can be taken
// three times, and with count 0 it has no limit, which INT64_MAX stands for.
int64_t PurchaseLimit(const ConditionStoreData& offer) {
    if (!offer.isLimited) return 1;
    return offer.limitedCount ? offer.limitedCount : INT64_MAX;
}

Rewards TakeConditionOffer(RequestContext& context, int16_t offerCode) {
    const ConditionStoreData& offer = RequireFreeProduct(context, conditionOfferSheet, offerCode);
    // A free offer without a limit could be collected endlessly, so it's refused here although
    // CheckOfferAvailability accepts it.
    Require(IsOffered(context, offer) && PurchaseLimit(offer) != INT64_MAX, ResponseCode::NOT_AVAILABLE_PRODUCT);
    RecordPurchase(context, conditionPurchases, offer, PurchaseLimit(offer));
    Rewards rewards;
    GivePackage(context, rewards, offer.packageItem);
    return rewards;
}

Rewards TakeComebackOffer(RequestContext& context, int16_t offerCode) {
    const ComebackUserStoreData& offer = RequireFreeProduct(context, comebackOfferSheet, offerCode);
    Require(IsComebackActive(context), ResponseCode::NOT_AVAILABLE_PRODUCT);
    // The count goes in as it is in the sheet; the special cases of PurchaseLimit don't apply to
    // these offers.
    RecordPurchase(context, comebackPurchases, offer, offer.limitedCount);
    Rewards rewards;
    GivePackage(context, rewards, offer.packageItem);
    return rewards;
}

// The same product can have several events in turn, such as one each week. Their purchases are stored under the first
// event's code and distinguished by their start times.
DiamondStoreEventData WithFirstEventCode(const RequestContext& context, DiamondStoreEventData event) {
    auto& events = context.content.Rows(diamondEventSheet);
    // The event must be a row of this sheet, so the search finds at least the event itself and the
    // result can be used unchecked. If events 11 and 12 belong to the same product in that order,
    // both get code 11. The parameter is a copy, so the sheet keeps its codes.
    event.code = std::ranges::find(events, event.diamondStoreCode, &DiamondStoreEventData::diamondStoreCode)->code;
    return event;
}

Rewards TakeFreeDiamonds(RequestContext& context, int16_t productCode) {
    const DiamondStoreData& product = RequireFreeProduct(context, diamondOfferSheet, productCode);
    auto& events = context.content.Rows(diamondEventSheet);
    // An active product isn't enough: one of its events must be active too. If several are, the
    // first in the sheet counts, and its buyCount is the limit.
    const auto event = std::ranges::find_if(events, [&](const DiamondStoreEventData& candidate) {
        return candidate.diamondStoreCode == productCode && IsActive(candidate, context.now);
    });
    Require(event != events.end(), ResponseCode::NOT_AVAILABLE_PRODUCT);
    RecordPurchase(context, diamondEventPurchases, WithFirstEventCode(context, *event), event->buyCount);
    Rewards rewards;
    AddToBalance(context, rewards, ItemCategory::FreeDiamond, product.quantity + product.bonusQuantity);
    return rewards;
}

// Each active event is listed under its own code, but its count is looked up under the first
// event's code, as TakeFreeDiamonds stores it.
std::vector<PurchaseEventStatus> ListDiamondEventPurchaseCounts(RequestContext& context) {
    std::vector<PurchaseEventStatus> counts;
    for (const DiamondStoreEventData& event : context.content.Rows(diamondEventSheet))
        if (IsActive(event, context.now))
            counts.push_back({event.code, int16_t(PurchaseCount(context, diamondEventPurchases,
                                                                WithFirstEventCode(context, event)))});
    return counts;
}

Rewards TakeFreeProduct(RequestContext& context, CashStore store, int16_t productCode) {
    switch (store) {
        case CashStore::Diamond: return TakeFreeDiamonds(context, productCode);
        case CashStore::Condition: return TakeConditionOffer(context, productCode);
        case CashStore::ComebackUser: return TakeComebackOffer(context, productCode);
        case CashStore::Recommend: {
            const RecommendStoreData& product = RequireFreeProduct(context, recommendedProductSheet, productCode);
            // This sheet also has products that aren't sold for cash. They're refused here even if
            // their price is 0.
            Require(product.isPayCash, ResponseCode::NOT_AVAILABLE_PRODUCT);
            return GiveRecommendedProduct(context, product);
        }
    }
    // The store number comes from the request, so it may match none of the cases.
    throw RequestError{ResponseCode::NOT_AVAILABLE_PRODUCT};
}

// A product with a buyCount of 1 is sold out after a single recorded purchase. The return ends the
// loop at the first match, and without a match nothing is recorded.
void SetUpDemoPurchases(RequestContext& context) {  // one product is sold out for the demo account
    for (const RecommendStoreData& row : context.content.Rows(recommendedProductSheet))
        if (!row.isPayCash && row.buyCount == 1 && row.sellType == ItemSellType::Normal)
            return RecordPurchase(context, recommendedPurchases, row, 1);
}

wire::Json CheckOfferAvailability(RequestContext& context, const std::vector<int16_t>& offerCodes) {
    // Starts as an object because a default JSON value is null, which is what an empty list of
    // codes would otherwise produce.
    auto availability = std::make_shared<nlohmann::json>(nlohmann::json::object());
    for (const int16_t code : offerCodes) {
        // Unknown codes are reported as false. The price isn't checked, so offers that cost money
        // can be reported as available.
        const ConditionStoreData* offer = context.content.Find(conditionOfferSheet, code);
        (*availability)[std::to_string(code)] =
            offer && IsOffered(context, *offer) &&
            PurchaseCount(context, conditionPurchases, *offer) < PurchaseLimit(*offer);
    }
    return availability;
}

}

std::vector<ComebackUserStoreBuyCount> ComebackPurchases(RequestContext& context) {
    return ListPurchaseCounts(context, comebackOfferSheet, comebackPurchases, &ComebackUserStoreBuyCount::buyCount);
}

// Goes through the rows of the sheet, so records of offers that are no longer in it stay.
void ResetComebackPurchases(RequestContext& context) {
    for (const ComebackUserStoreData& row : context.content.Rows(comebackOfferSheet))
        context.Remove(comebackPurchases, row.code);
}

void AddStoreOfferRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoPurchases);
    rules.AddHandler(StoreCommand::buyCash, TakeFreeProduct);
    rules.AddHandler(StoreCommand::isAvailablePopupStore, CheckOfferAvailability);
    rules.AddHandler(StoreCommand::getConditionStoreBuyCount, [](RequestContext& context) {
        return ListPurchaseCounts(context, conditionOfferSheet, conditionPurchases, &ConditionStoreBuyCount::buyCount);
    });
    rules.AddHandler(StoreCommand::getPurchaseEvent, ListDiamondEventPurchaseCounts);
}

}
