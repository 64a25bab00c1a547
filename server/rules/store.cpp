#include "network/command/store.h"

#include "player.h"
#include "records/asset/reference.h"
#include "records/asset/stores.h"

#include <nlohmann/json.hpp>

// What is sold. So far that is room for cards: of all else there is nothing to see, and who wants to buy it is refused.
namespace velmorine::server {

constexpr Sheet<CardInvenExpandStoreData> expansions{"cardinvenexpandstoredata"};
constexpr Sheet<ProvidableItemData> items{"providableitem"};

// Each step is sold once: it is offered to those who have taken all before it.
static void Expand(Visit& visit, int16_t code) {
    const CardInvenExpandStoreData* offer = visit.content.Find(expansions, code);
    Demand(offer && offer->currentExpandCount == visit.player.cardInvenExpandCount,
           ResponseCode::NOT_AVAILABLE_PRODUCT);
    Pay(visit, MoneyOf(visit.Row(items, offer->paymentType).category), offer->price);
    const int more = offer->quantity + offer->bonusQuantity;
    visit.player.cardInvenExpandCount += more, visit.player.maxCardInvenCount += more;
}

void AddStore(Rules& rules) {
    rules.Nothing(StoreCommand::getPurchaseEvent);
    rules.Nothing(StoreCommand::getBuyCount);
    rules.Nothing(StoreCommand::getConditionStoreBuyCount);
    rules.On(StoreCommand::buyInvenExpand, Expand);
    rules.On(StoreCommand::getLimitedBuyCount, [](Visit& visit) { visit.Tell("limitedRecommendStore"); });
    rules.On(StoreCommand::isAvailablePopupStore, [](Visit&, const std::vector<int16_t>& codes) {
        nlohmann::json none = nlohmann::json::object();
        for (const int code : codes) none[std::to_string(code)] = false;
        return wire::Json(std::make_shared<nlohmann::json>(std::move(none)));
    });
}

}
