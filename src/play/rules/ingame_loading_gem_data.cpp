/*
 * Loads the looks of special notes from JSON and finds them by slot with a linear scan, in which
 * the first item wins if two share a slot.
 */
#include "play/rules/ingame_loading_gem_data.h"

#include "foundation/json.h"
#include "foundation/log.h"

namespace velmorine {

IngameLoadingGemData IngameLoadingGemData::Parse(std::string_view json) {
    IngameLoadingGemData data;
    std::string errors;
    if (!ParseJson(ValueOf(data.Items), json, errors) || !errors.empty())
        Log("can't parse the appearance of special notes: {}", errors);
    return data;
}

void IngameLoadingGemData::Clear() {
    for (auto& item : Items) item.isActive = false;
}

// The result points into `Items`, so it is valid only until that list changes.
const IngameLoadingGemData::Item* IngameLoadingGemData::Find(int slot) const {
    for (auto& item : Items)
        if (item.slot == slot) return &item;
    return nullptr;
}

}
