#pragma once
#include "player.h"
#include "records/asset/offers.h"
#include "records/entity/attendance.h"

// What the stores count. A row may be on sale again and again: each time, everybody begins with none.
namespace velmorine::server {

struct Bought {
    int64_t since = 0, count = 0;  // in the sale that began then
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

// One more. Refuses if the player has bought so many already.
template <class Row> void CountPurchase(Visit& visit, Sales shelf, const Row& row, int64_t limit) {
    const int64_t before = CountOf(visit, shelf, row);
    Demand(before < limit, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    visit.PutRound(shelf, row.code, Bought{SinceWhen(row), before + 1});
}

// Of all that is on sale now. `count` is the member that tells how often the player has bought it.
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

// A stock that all players share. The neighbours buy of it, too, as its sale goes on.
int64_t StockLeft(Visit& visit, const RecommendStoreData& row);
void TakeFromStock(Visit& visit, const RecommendStoreData& row);  // refuses if there is none
void TellStocks(Visit& visit);

Rewards GiveRecommended(Visit& visit, const RecommendStoreData& row);  // counts it; refuses if that was too often
std::vector<ComebackUserStoreBuyCount> ComebackPurchases(Visit& visit);
void ForgetComebackPurchases(Visit& visit);  // when he comes back once more

}
