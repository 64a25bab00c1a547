/*
 * Sorts rewards by item category and turns their mixed context entries into plain cards or profile
 * pictures.
 */
#include "records/entity/rewards.h"

#include "foundation/json.h"

#include <nlohmann/json.hpp>

namespace velmorine {

bool IsCardPack(ItemCategory category) {
    switch (category) {
        case ItemCategory::CardPackNormal:
        case ItemCategory::CardPackPremium:
        case ItemCategory::CardPackSpecial:
        case ItemCategory::CardPackC:
        case ItemCategory::CardPackB:
        case ItemCategory::CardPackA:
        case ItemCategory::CardPackS:
        case ItemCategory::CardPackR:
        case ItemCategory::CardPackDesign:
        case ItemCategory::CardPackRuby:
        case ItemCategory::CardPackSign:
        case ItemCategory::CardPackPrism: return true;
        // A new card pack category counts as no pack until it is added above, and ToCard then
        // returns nothing for it.
        default: return false;
    }
}

// A pack without entries gives false.
bool RecentProvide::IsCardPack() const { return velmorine::IsCardPack(item) && !context.empty(); }

std::vector<CardEntity> RecentProvide::ToCard() const {
    if (!IsCardPack()) return {};
    // Builds the vector from the iterator range, copying only the CardEntity part of each entry.
    return {context.begin(), context.end()};
}

std::vector<RecentProvide::ProfileEntity> RecentProvide::ToProfile() const {
    if (item != ItemCategory::Profile) return {};
    return {context.begin(), context.end()};
}

std::string RecentProvide::ToString() const {
    // ValueOf gets a non-const object this way, which *this is not in a const method.
    RecentProvide copy = *this;
    return WriteJson(ValueOf(copy)).dump(2);
}

}
