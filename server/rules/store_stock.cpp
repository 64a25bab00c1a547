#include "foundation/json.h"
#include "records/asset/offers.h"
#include "records/entity/stores.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr PurchaseShelf salesToPlayers{"soldlimited"};  // sales to all players, stored under `sharedAccount`

int64_t CountSalesToPlayers(RequestContext& context, const RecommendStoreData& row) {
    return GetOccurrence(context.store, sharedAccount, salesToPlayers, row.code, SaleStart(row))
        .value_or(PurchaseRecord())
        .count;
}

int64_t SimulateSalesToNpcs(const RequestContext& context, const RecommendStoreData& row) {
    if (!row.timeEndAt) return 0;
    const double duration = double(std::max<int64_t>(*row.timeEndAt - SaleStart(row), 1));
    const double elapsedFraction = std::clamp(double(context.now - SaleStart(row)) / duration, 0.0, 1.0);
    return int64_t(double(row.totalStock.value_or(0)) * 0.8 * elapsedFraction);
}

}

int64_t RemainingStock(RequestContext& context, const RecommendStoreData& row) {
    const int64_t sold = CountSalesToPlayers(context, row) + SimulateSalesToNpcs(context, row);
    return std::max<int64_t>(row.totalStock.value_or(0) - sold, 0);
}

void TakeFromStock(RequestContext& context, const RecommendStoreData& row) {
    Require(RemainingStock(context, row) > 0, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    PutOccurrence(context.store, sharedAccount, salesToPlayers, row.code,
                  PurchaseRecord{SaleStart(row), CountSalesToPlayers(context, row) + 1});
}

void PushStocks(RequestContext& context) {
    std::vector<LimitedBuyCount> stocks;
    for (const RecommendStoreData& row : context.content.Rows(recommended))
        if (row.sellType == ItemSellType::Limited && IsActive(row, context.now))
            stocks.push_back({row.code, RemainingStock(context, row)});
    auto json = std::make_shared<nlohmann::json>(WriteJson(ValueOf(stocks)));
    context.pushMessages.push_back({"limitedRecommendStore", std::move(json)});
}

}
