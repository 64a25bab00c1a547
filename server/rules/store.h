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

template <class Row> int64_t CountOf(Visit& visit, Sales shelf, const Row& row) {
    return visit.GetRound(shelf, row.code, SinceWhen(row)).value_or(Bought()).count;
}

// Counts a purchase. Rejects the request if the player has already reached `limit`.
template <class Row> void CountPurchase(Visit& visit, Sales shelf, const Row& row, int64_t limit) {
    const int64_t before = CountOf(visit, shelf, row);
    Demand(before < limit, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    visit.PutRound(shelf, row.code, Bought{SinceWhen(row), before + 1});
}

// Returns the player's purchases among the rows that are on sale. `count` is the member that receives the number.
template <class Row, class Count, class Number>
std::vector<Count> CountsOf(Visit& visit, Sheet<Row> sheet, Sales shelf, Number Count::* count) {
    std::vector<Count> counts;
    for (const Row& row : visit.content.Rows(sheet))
        if (const int64_t bought = CountOf(visit, shelf, row); bought && IsOn(row, visit.now)) {
            Count& each = counts.emplace_back();
            each.code = row.code, each.*count = Number(bought);
        }
    return counts;
}

// A limited stock that all players share. Computer-controlled players gradually buy most of it during the sale.
int64_t StockLeft(Visit& visit, const RecommendStoreData& row);
void TakeFromStock(Visit& visit, const RecommendStoreData& row);  // rejects the request if it is sold out
void TellStocks(Visit& visit);

Rewards GiveRecommended(Visit& visit, const RecommendStoreData& row);  // also counts and limits the purchases
std::vector<ComebackUserStoreBuyCount> ComebackPurchases(Visit& visit);
void ForgetComebackPurchases(Visit& visit);  // when a player returns after another long absence

}
