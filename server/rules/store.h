#pragma once
#include "player.h"
#include "records/asset/offers.h"
#include "records/entity/attendance.h"

// Counts purchases, because many products can only be bought a limited number of times. The count restarts at 0 when
// the product goes on sale again.
namespace velmorine::server {

struct PurchaseRecord {
    int64_t saleStart = 0, count = 0;
    static void VisitFields(auto& visit) {
        visit("since", &PurchaseRecord::saleStart), visit("count", &PurchaseRecord::count);
    }
    int64_t OccurrenceId() const { return saleStart; }
};
using PurchaseShelf = Shelf<EventRecords<PurchaseRecord>>;
constexpr PurchaseShelf recommendedPurchases{"boughtrecommended"}, conditionPurchases{"boughtcondition"};
constexpr PurchaseShelf comebackPurchases{"boughtcomeback"}, diamondEventPurchases{"boughtdiamondevents"};

inline int64_t SaleStart(const ITiming& row) { return row.timeStartAt.value_or(0); }

template <class Row> int64_t PurchaseCount(RequestContext& context, PurchaseShelf shelf, const Row& row) {
    return context.FindEventRecord(shelf, row.code, SaleStart(row)).value_or(PurchaseRecord()).count;
}

// Records a purchase. Rejects the request if the player has already reached `limit`.
template <class Row> void RecordPurchase(RequestContext& context, PurchaseShelf shelf, const Row& row, int64_t limit) {
    const int64_t previousCount = PurchaseCount(context, shelf, row);
    Require(previousCount < limit, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    context.SaveEventRecord(shelf, row.code, PurchaseRecord{SaleStart(row), previousCount + 1});
}

// Returns how many times the player has bought each product in its current sale. Leaves out products that they haven't
// bought. `countField` is the member of Entry that receives the count.
template <class Row, class Entry, class Number>
std::vector<Entry> ListPurchaseCounts(RequestContext& context, Sheet<Row> sheet, PurchaseShelf shelf,
                                      Number Entry::* countField) {
    std::vector<Entry> entries;
    for (const Row& row : context.content.Rows(sheet))
        if (const int64_t purchaseCount = PurchaseCount(context, shelf, row);
            purchaseCount && IsActive(row, context.now)) {
            Entry& entry = entries.emplace_back();
            entry.code = row.code, entry.*countField = Number(purchaseCount);
        }
    return entries;
}

// Returns how many units of a limited product are left. All players share its stock, which simulated purchases by
// computer-controlled players also reduce.
int64_t RemainingStock(RequestContext& context, const RecommendStoreData& product);
// Rejects the request if the product is sold out.
void TakeFromStock(RequestContext& context, const RecommendStoreData& product);
void PushRemainingStocks(RequestContext& context);

// Gives the player the product and counts the purchase. Rejects the request if the player has reached the purchase
// limit or the product is sold out.
Rewards GiveRecommendedProduct(RequestContext& context, const RecommendStoreData& product);
std::vector<ComebackUserStoreBuyCount> ComebackPurchases(RequestContext& context);
void ResetComebackPurchases(RequestContext& context);  // lets returning players take the comeback offers again

}
