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

int64_t SoldToPlayers(RequestContext& context, const RecommendStoreData& row) {
    return GetRound(context.store, 0, soldToPlayers, row.code, SinceWhen(row)).value_or(Bought()).count;
}

int64_t SoldToNeighbours(const RequestContext& context, const RecommendStoreData& row) {
    if (!row.timeEndAt) return 0;
    const double term = double(std::max<int64_t>(*row.timeEndAt - SinceWhen(row), 1));
    const double passed = std::clamp(double(context.now - SinceWhen(row)) / term, 0.0, 1.0);
    return int64_t(double(row.totalStock.value_or(0)) * 0.8 * passed);
}

}

int64_t StockLeft(RequestContext& context, const RecommendStoreData& row) {
    const int64_t sold = SoldToPlayers(context, row) + SoldToNeighbours(context, row);
    return std::max<int64_t>(row.totalStock.value_or(0) - sold, 0);
}

void TakeFromStock(RequestContext& context, const RecommendStoreData& row) {
    Require(StockLeft(context, row) > 0, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    PutRound(context.store, 0, soldToPlayers, row.code, Bought{SinceWhen(row), SoldToPlayers(context, row) + 1});
}

void TellStocks(RequestContext& context) {
    std::vector<LimitedBuyCount> left;
    for (const RecommendStoreData& row : context.content.Rows(recommended))
        if (row.sellType == ItemSellType::Limited && IsOn(row, context.now))
            left.push_back({row.code, StockLeft(context, row)});
    auto list = std::make_shared<nlohmann::json>(WriteJson(ValueOf(left)));
    context.tells.push_back({"limitedRecommendStore", std::move(list)});
}

}
