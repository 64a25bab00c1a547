#pragma once
#include "host/canvas/toggle.h"

namespace velmorine {

// Toggles that choose what passes a filter. A toggle's number is its place; the first one stands for all.
class ToggleChoice {
public:
    using List = std::vector<Ref<host::Toggle>>;
    using Numbers = std::vector<int32_t>;  // as CardChoice::Filter

    static void SetCaptions(const List& toggles, std::initializer_list<std::string> captions);
    static void SetMembers(const List& toggles);  // from the second on; those without one don't show
    static void Restore(const List& toggles, const Numbers& chosen);
    static Numbers ChosenOf(const List& toggles);
    static void Touched(const List& toggles, const host::Toggle& toggle);  // who chooses every single one means all
};

}
