#include "network/command/store.h"

#include "rules.h"

#include <nlohmann/json.hpp>

// What is sold. Nothing of it is built yet: there is nothing to see, and what would change something is refused.
namespace velmorine::server {

void AddStore(Rules& rules) {
    rules.Nothing(StoreCommand::getPurchaseEvent);
    rules.Nothing(StoreCommand::getBuyCount);
    rules.Nothing(StoreCommand::getConditionStoreBuyCount);
    rules.On(StoreCommand::getLimitedBuyCount, [](Visit& visit) { visit.Tell("limitedRecommendStore"); });
    rules.On(StoreCommand::isAvailablePopupStore, [](Visit&, const std::vector<int16_t>& codes) {
        nlohmann::json none = nlohmann::json::object();
        for (const int code : codes) none[std::to_string(code)] = false;
        return wire::Json(std::make_shared<nlohmann::json>(std::move(none)));
    });
}

}
