/*
 * Keeps groups of toggles in step with captions and lists of selected indices. RestoreSelection()
 * sets the toggles without notifying and then leaves the first one to UpdateAllOption(), which
 * also applies the rule after a click. An index is a toggle's position in the list, so reordering
 * a list changes what saved indices mean.
 */
#include "screens/cards/inventory/toggle_choice.h"

#include "host/canvas/text.h"
#include "masterdata/tables/artists.h"

#include <algorithm>

namespace velmorine {

// Stops at the end of the shorter list, so surplus toggles keep their captions.
void ToggleChoice::SetCaptions(const List& toggles, std::initializer_list<std::string> captions) {
    auto it = captions.begin();
    for (host::Toggle* toggle : toggles) {
        if (it == captions.end()) return;
        for (const char* labelName : {"on", "off"})
            if (auto* label = toggle->object().Find(labelName)) label->Get<host::Text>()->text = *it;
        ++it;
    }
}

void ToggleChoice::SetMemberCaptions(const List& toggles) {
    for (size_t i = 1; i < toggles.size(); ++i) {
        // Toggle 0 means "all", so toggle 1 stands for artist 0 and toggle 2 for artist 1.
        const Artist* artist = ArtistDataWrapper::GetData(int16_t(i - 1));
        toggles[i]->object().SetActive(artist);
        if (artist) SetCaptions({toggles[i]}, {artist->Name()});
    }
}

void ToggleChoice::RestoreSelection(const List& toggles, const Indices& selectedIndices) {
    const auto isSelected = [&](size_t index) { return std::ranges::count(selectedIndices, int32_t(index)) > 0; };
    // A saved 0 overrides the rest: {0, 2} restores as "all" alone.
    for (size_t i = 1; i < toggles.size(); ++i) toggles[i]->SetWithoutNotifying(!isSelected(0) && isSelected(i));
    UpdateAllOption(toggles, *toggles.back());
}

ToggleChoice::Indices ToggleChoice::SelectedIndices(const List& toggles) {
    Indices indices;
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->isOn()) indices.push_back(int32_t(i));
    return indices;
}

void ToggleChoice::UpdateAllOption(const List& toggles, const host::Toggle& clickedToggle) {
    // Hidden toggles aren't options. With six toggles, two of them hidden, there are 4 - 1 = 3
    // options, and selecting all three switches to the first toggle.
    const auto optionCount =
        std::ranges::count_if(toggles, [](auto& toggle) { return toggle->object().isSelfActive(); }) - 1;
    const auto selectedCount =
        std::count_if(toggles.begin() + 1, toggles.end(), [](auto& toggle) { return toggle->isOn(); });
    const bool isAllSelected =
        (&clickedToggle == &*toggles[0] && clickedToggle.isOn()) || selectedCount == 0 || selectedCount == optionCount;
    // The others are cleared without notifying, so this doesn't set off more click handling.
    if (isAllSelected)
        for (host::Toggle* toggle : toggles) toggle->SetWithoutNotifying(false);
    toggles[0]->SetWithoutNotifying(isAllSelected);
}

}
