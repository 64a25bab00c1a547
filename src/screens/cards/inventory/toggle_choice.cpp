#include "screens/cards/inventory/toggle_choice.h"

#include "host/canvas/text.h"
#include "masterdata/tables/artists.h"

#include <algorithm>

namespace velmorine {

void ToggleChoice::SetCaptions(const List& toggles, std::initializer_list<std::string> captions) {
    auto caption = captions.begin();
    for (host::Toggle* toggle : toggles) {
        if (caption == captions.end()) return;
        for (const char* name : {"on", "off"})
            if (auto* label = toggle->object().Find(name)) label->Get<host::Text>()->text = *caption;
        ++caption;
    }
}

void ToggleChoice::SetMembers(const List& toggles) {
    for (size_t i = 1; i < toggles.size(); ++i) {
        const Artist* artist = ArtistDataWrapper::GetData(int16_t(i - 1));
        toggles[i]->object().SetActive(artist);
        if (artist) SetCaptions({toggles[i]}, {artist->Name()});
    }
}

void ToggleChoice::Restore(const List& toggles, const Numbers& chosen) {
    const auto isChosen = [&](size_t number) { return std::ranges::count(chosen, int32_t(number)) > 0; };
    for (size_t i = 1; i < toggles.size(); ++i) toggles[i]->SetQuietly(!isChosen(0) && isChosen(i));
    Touched(toggles, *toggles.back());
}

ToggleChoice::Numbers ToggleChoice::ChosenOf(const List& toggles) {
    Numbers chosen;
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->on()) chosen.push_back(int32_t(i));
    return chosen;
}

void ToggleChoice::Touched(const List& toggles, const host::Toggle& toggle) {
    const auto there = std::ranges::count_if(toggles, [](auto& each) { return each->object().activeSelf(); }) - 1;
    const auto chosen = std::count_if(toggles.begin() + 1, toggles.end(), [](auto& each) { return each->on(); });
    const bool isAll = (&toggle == &*toggles[0] && toggle.on()) || chosen == 0 || chosen == there;
    if (isAll)
        for (host::Toggle* each : toggles) each->SetQuietly(false);
    toggles[0]->SetQuietly(isAll);
}

}
