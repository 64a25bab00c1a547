/*
 * Lets the player choose a sort order and two filters, and saves them if the popup is confirmed.
 * The presenter passes in the values from SelectMusicControl, the popup maps them to toggles and
 * records each choice in its result, and the presenter writes that result back.
 */
#include "screens/music/select/music_list_sort_popup.h"

#include "shell/popup/popup_sound.h"
#include "state/music/select_music_control.h"

namespace velmorine {

// Toggles 0, 1, 2 and 3 give the flags 0, 1, 2 and 4.
static int GetToggleFlag(size_t index) { return index ? 1 << (index - 1) : 0; }

// Turns on the toggle for `flags`. Only one toggle can be on, so if several flags are set, the last one wins.
static void SelectToggle(const std::vector<Ref<host::Toggle>>& toggles, int flags) {
    size_t selectedIndex = 0;
    // Toggle 0 always matches, which makes it the fallback. The flags 6 match toggles 2 and 3 as
    // well, so toggle 3 is selected.
    for (size_t i = 0; i < toggles.size(); ++i)
        if ((GetToggleFlag(i) & ~flags) == 0) selectedIndex = i;
    for (size_t i = 0; i < toggles.size(); ++i) toggles[i]->SetWithoutNotifying(i == selectedIndex);
}

void MusicListSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    SelectToggle(sortToggles, param.sort), SelectToggle(attributeToggles, param.attributes);
    SelectToggle(clearToggles, param.clear);
    auto& result = GetResult<Result>();
    // Starts from the current values, so a group the player doesn't touch keeps its value, even
    // one with several flags.
    result.sort = param.sort, result.attributes = param.attributes, result.clear = param.clear;
}

void MusicListSortPopup::OnChoose(host::Toggle& toggle) {
    // Only the toggle that is turned on counts, not the one turned off in its place.
    if (!toggle.isOn()) return;
    PlaySound(PopupSoundType::Small);
    auto& result = GetResult<Result>();
    for (auto [toggles, selectedFlag] :
         {std::pair(&sortToggles, &result.sort), std::pair(&attributeToggles, &result.attributes),
          std::pair(&clearToggles, &result.clear)})
        for (size_t i = 0; i < toggles->size(); ++i)
            if ((*toggles)[i] == &toggle) *selectedFlag = GetToggleFlag(i);
}

host::Routine MusicListSortPresenter::Run() {
    using Control = SelectMusicControl;
    MusicListSortPopup::Param param;
    param.sort = int(MusicListSortType(Control::MusicList_Sort));
    param.attributes = Control::MusicList_Filtering_Attributes, param.clear = Control::MusicList_Filtering_Clear;
    const auto result = co_await velmorine::Show<MusicListSortPopup>(param);
    if (result.isOk) {
        Control::MusicList_Sort = MusicListSortType(result.sort);
        Control::MusicList_Filtering_Attributes = result.attributes;
        Control::MusicList_Filtering_Clear = result.clear;
    }
    Close(result.isOk);
}

}
