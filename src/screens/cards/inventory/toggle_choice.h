#pragma once
#include "host/canvas/toggle.h"

namespace velmorine {

// Helpers for a group of filter toggles, of which the first stands for "all".
class ToggleChoice {
public:
    using List = std::vector<Ref<host::Toggle>>;
    using Numbers = std::vector<int32_t>;  // accepted values, each plus 1, because 0 accepts all

    static void SetCaptions(const List& toggles, std::initializer_list<std::string> captions);
    static void SetMemberCaptions(const List& toggles);  // labels all toggles but the first, and hides unused ones
    static void RestoreSelection(const List& toggles, const Numbers& selected);
    static Numbers SelectedIndices(const List& toggles);
    // Call this after a click on `toggle`. Selecting the first toggle deselects the others. If all or none of the
    // others are selected, the first one is selected instead.
    static void HandleClick(const List& toggles, const host::Toggle& toggle);
};

}
