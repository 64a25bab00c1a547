#pragma once
#include "host/canvas/toggle.h"

namespace velmorine {

// Helpers for groups of toggles. RestoreSelection() and UpdateAllOption() are for filters, whose first toggle means
// "all".
class ToggleChoice {
public:
    using List = std::vector<Ref<host::Toggle>>;
    using Indices = std::vector<int32_t>;  // indices of the selected toggles

    static void SetCaptions(const List& toggles, std::initializer_list<std::string> captions);
    // Labels the toggles after the first with the members' names, and hides unused ones.
    static void SetMemberCaptions(const List& toggles);
    static void RestoreSelection(const List& toggles, const Indices& selectedIndices);
    static Indices SelectedIndices(const List& toggles);
    // Call this after a click on `toggle`. Selecting the first toggle deselects the others. If all or none of the
    // others are selected, the first one is selected instead.
    static void UpdateAllOption(const List& toggles, const host::Toggle& toggle);
};

}
