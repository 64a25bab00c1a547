/*
 * Works out how many units of a limited product are left for everyone, and counts sales to
 * players. The remaining stock itself isn't stored: it's the sheet's total minus the recorded
 * sales and a simulated number that grows with time. Sales are recorded by product code and sale
 * start, so a new sale period starts again from zero.
 */
#include "foundation/json.h"
#include "records/asset/offers.h"
#include "records/entity/stores.h"
#include "sheets.h"
#include "store.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr PurchaseShelf salesToPlayers{"soldlimited"};  // sales to all players; stored under `sharedAccountId`

int64_t CountSalesToPlayers(RequestContext& context, const RecommendStoreData& product) {
    return FindEventRecord(context.store, sharedAccountId, salesToPlayers, product.code, SaleStart(product))
        .value_or(PurchaseRecord())
        .count;
}

int64_t SimulateSalesToNpcs(const RequestContext& context, const RecommendStoreData& product) {
    if (!product.timeEndAt) return 0;
    // At least 1, so that a sale which ends when it starts doesn't divide by zero.
    const double duration = double(std::max<int64_t>(*product.timeEndAt - SaleStart(product), 1));
    const double elapsedFraction = std::clamp(double(context.now - SaleStart(product)) / duration, 0.0, 1.0);
    // With a stock of 100, 40 are gone halfway through the sale and 80 at its end, so the
    // simulation alone never empties the stock.
    return int64_t(double(product.totalStock.value_or(0)) * 0.8 * elapsedFraction);
}

}

int64_t RemainingStock(RequestContext& context, const RecommendStoreData& product) {
    const int64_t soldCount = CountSalesToPlayers(context, product) + SimulateSalesToNpcs(context, product);
    // Players can buy more than the simulation leaves over, so the difference may drop below zero
    // as time passes.
    return std::max<int64_t>(product.totalStock.value_or(0) - soldCount, 0);
}

void TakeFromStock(RequestContext& context, const RecommendStoreData& product) {
    // Checked before the sale is counted, because the simulated sales may have used up the stock
    // since the player last saw it.
    Require(RemainingStock(context, product) > 0, ResponseCode::NOT_ENOUGH_BUY_COUNT);
    SaveEventRecord(context.store, sharedAccountId, salesToPlayers, product.code,
                    PurchaseRecord{SaleStart(product), CountSalesToPlayers(context, product) + 1});
}

void PushRemainingStocks(RequestContext& context) {
    std::vector<LimitedBuyCount> remainingStocks;
    for (const RecommendStoreData& product : context.content.Rows(recommendedProductSheet))
        if (product.sellType == ItemSellType::Limited && IsActive(product, context.now))
            remainingStocks.push_back({product.code, RemainingStock(context, product)});
    auto json = std::make_shared<nlohmann::json>(WriteJson(ValueOf(remainingStocks)));
    context.pushMessages.push_back({"limitedRecommendStore", std::move(json)});
}

}
