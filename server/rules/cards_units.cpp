#include "cards.h"
#include "network/command/cards.h"

#include <set>

namespace velmorine::server {

static void SaveUnits(RequestContext& context, const std::vector<UnitEntity>& changed) {
    for (const UnitEntity& unit : changed) {
        const auto stored = context.Get(units, unit.objectId);
        Require(stored && stored->unitNo == unit.unitNo);
        std::set<int64_t> usedCards{0};
        for (const int64_t id : {unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4})
            if (id) Require(usedCards.insert(RequireCard(context, id).objectId).second, ResponseCode::NOT_EXIST_CARD);
        context.Put(units, unit.objectId, unit);
    }
}

void AddUnitRules(Rules& rules) {
    rules.On(UnitCommand::getList,
             [](RequestContext& context, int64_t user) { return context.store.All(user, units); });
    rules.On(UnitCommand::setList, SaveUnits);
}

}
