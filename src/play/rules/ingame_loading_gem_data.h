#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// How special notes look, depending on the card slot they belong to.
struct IngameLoadingGemData {
    struct Item {
        int16_t code = 0;
        int32_t slot = 0;
        std::string icon;
        int32_t iconEffectType = 0;
        std::vector<std::string> resource;
        std::vector<int32_t> animation;  // frame indices, starting at 0
        bool isActive = false;
        static void VisitFields(auto& visit) {
            visit("code", &Item::code), visit("slot", &Item::slot), visit("icon", &Item::icon);
            visit("iconEffectType", &Item::iconEffectType), visit("resource", &Item::resource);
            visit("animation", &Item::animation), visit("isActive", &Item::isActive);
        }
    };
    std::vector<Item> Items;

    static IngameLoadingGemData Parse(std::string_view json);  // logs errors
    void Clear();                                              // deactivates all items
    const Item* Find(int slot) const;                          // null if the slot has no item
};

}
