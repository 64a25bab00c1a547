#include "foundation/json.h"
#include "records/asset/offers.h"
#include "records/entity/stores.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sales soldToPlayers{"soldlimited"};  // stored in account 0

int64_t SoldToPlayers(Visit& visit, const RecommendStoreData& row) {
    return GetRound(visit.store, 0, soldToPlayers, row.code, SinceWhen(row)).value_or(Bought()).count;
}

int64_t SoldToNeighbours(const Visit& visit, const RecommendStoreData& row) {
    if (!row.timeEndAt) return 0;
    const double term = double(std::max<int64_t>(*row.timeEndAt - SinceWhen(row), 1));
    const double passed = std::clamp(double(visit.now - SinceWhen(row)) / term, 0.0, 1.0);
    return int64_t(double(row.totalStock.value_or(0)) * 0.8 * passed);
}

}

int64_t StockLeft(Visit& visit, const RecommendStoreData& row) {
    const int64_t sold = SoldToPlayers(visit, row) + SoldToNeighbours(visit, row);
    return std::max<int64_t>(row.totalStock.value_or(0) - sold, 0);
}

void TakeFromStock(Visit& visit, const RecommendStoreData& row) {
    Demand(StockLeft(visit, row) > 0, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    PutRound(visit.store, 0, soldToPlayers, row.code, Bought{SinceWhen(row), SoldToPlayers(visit, row) + 1});
}

void TellStocks(Visit& visit) {
    std::vector<LimitedBuyCount> left;
    for (const RecommendStoreData& row : visit.content.Rows(recommended))
        if (row.sellType == ItemSellType::Limited && IsOn(row, visit.now))
            left.push_back({row.code, StockLeft(visit, row)});
    auto list = std::make_shared<nlohmann::json>(WriteJson(ValueOf(left)));
    visit.tells.push_back({"limitedRecommendStore", std::move(list)});
}

}
