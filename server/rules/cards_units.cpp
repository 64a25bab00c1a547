/*
 * Lists units and stores changed ones, after checking that each unit exists with the same number
 * and contains only cards that the player owns, without duplicates.
 */
#include "cards.h"
#include "network/command/cards.h"

#include <set>

namespace velmorine::server {

static void SaveUnits(RequestContext& context, const std::vector<UnitEntity>& changedUnits) {
    for (const UnitEntity& unit : changedUnits) {
        const auto storedUnit = context.Get(units, unit.objectId);
        Require(storedUnit && storedUnit->unitNo == unit.unitNo);
        std::set<int64_t> usedCardIds{0};
        // 0 marks an empty slot, so several slots can hold it. The set is new for each unit, so
        // different units may share a card.
        for (const int64_t cardId : {unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4})
            if (cardId)
                Require(usedCardIds.insert(RequireCard(context, cardId).objectId).second, ResponseCode::NOT_EXIST_CARD);
        context.Put(units, unit.objectId, unit);
    }
}

void AddUnitRules(Rules& rules) {
    rules.AddHandler(UnitCommand::getList,
                     [](RequestContext& context, int64_t userId) { return context.store.All(userId, units); });
    rules.AddHandler(UnitCommand::setList, SaveUnits);
}

}
