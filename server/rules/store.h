#pragma once
#include "player.h"
#include "records/asset/offers.h"
#include "records/entity/attendance.h"

// Counts purchases in the stores. Each time a row goes on sale again, all players start from zero.
namespace velmorine::server {

struct Bought {
    int64_t since = 0, count = 0;  // `since` is the start of the sale
    static void Fields(auto& f) { f("since", &Bought::since), f("count", &Bought::count); }
    int64_t Time() const { return since; }
};
using Sales = Shelf<Rounds<Bought>>;
constexpr Sales boughtRecommended{"boughtrecommended"}, boughtCondition{"boughtcondition"};
constexpr Sales boughtComeback{"boughtcomeback"}, boughtDiamondEvents{"boughtdiamondevents"};

inline int64_t SinceWhen(const ITiming& sale) { return sale.timeStartAt.value_or(0); }

template <class Row> int64_t CountOf(RequestContext& context, Sales shelf, const Row& row) {
    return context.GetRound(shelf, row.code, SinceWhen(row)).value_or(Bought()).count;
}

// Counts a purchase. Rejects the request if the player has already reached `limit`.
template <class Row> void CountPurchase(RequestContext& context, Sales shelf, const Row& row, int64_t limit) {
    const int64_t before = CountOf(context, shelf, row);
    Require(before < limit, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    context.PutRound(shelf, row.code, Bought{SinceWhen(row), before + 1});
}

// Returns the player's purchases among the rows that are on sale. `count` is the member that receives the number.
template <class Row, class Count, class Number>
std::vector<Count> CountsOf(RequestContext& context, Sheet<Row> sheet, Sales shelf, Number Count::* count) {
    std::vector<Count> counts;
    for (const Row& row : context.content.Rows(sheet))
        if (const int64_t bought = CountOf(context, shelf, row); bought && IsOn(row, context.now)) {
            Count& each = counts.emplace_back();
            each.code = row.code, each.*count = Number(bought);
        }
    return counts;
}

// A limited stock that all players share. Computer-controlled players gradually buy most of it during the sale.
int64_t StockLeft(RequestContext& context, const RecommendStoreData& row);
void TakeFromStock(RequestContext& context, const RecommendStoreData& row);  // rejects the request if it is sold out
void TellStocks(RequestContext& context);

Rewards GiveRecommended(RequestContext& context,
                        const RecommendStoreData& row);  // also counts and limits the purchases
std::vector<ComebackUserStoreBuyCount> ComebackPurchases(RequestContext& context);
void ForgetComebackPurchases(RequestContext& context);  // when a player returns after another long absence

}
