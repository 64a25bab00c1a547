#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// The appearance of special notes, which depends on the card slot they belong to.
struct IngameLoadingGemData {
    struct Item {
        int16_t code = 0;
        int32_t slot = 0;
        std::string icon;
        int32_t iconEffectType = 0;
        std::vector<std::string> resource;
        std::vector<int32_t> animation;  // frame indexes, from 0
        bool isActive = false;
        static void Fields(auto& field) {
            field("code", &Item::code), field("slot", &Item::slot), field("icon", &Item::icon);
            field("iconEffectType", &Item::iconEffectType), field("resource", &Item::resource);
            field("animation", &Item::animation), field("isActive", &Item::isActive);
        }
    };
    std::vector<Item> Items;

    static IngameLoadingGemData Parse(std::string_view json);  // logs errors
    void Clear();                                              // deactivates all items
    const Item* Find(int slot) const;                          // null if the slot has no item
};

}
