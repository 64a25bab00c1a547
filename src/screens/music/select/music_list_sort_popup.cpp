#include "screens/music/select/music_list_sort_popup.h"

#include "shell/popup/popup_sound.h"
#include "state/music/select_music_control.h"

namespace velmorine {

static int ValueOf(size_t place) { return place ? 1 << (place - 1) : 0; }

// Only one toggle can be on: if `value` has several flags, the last of them.
static void Show(const std::vector<Ref<host::Toggle>>& toggles, int value) {
    size_t shown = 0;
    for (size_t i = 0; i < toggles.size(); ++i)
        if ((ValueOf(i) & ~value) == 0) shown = i;
    for (size_t i = 0; i < toggles.size(); ++i) toggles[i]->SetQuietly(i == shown);
}

void MusicListSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    velmorine::Show(sort, param.sort), velmorine::Show(attributes, param.attributes);
    velmorine::Show(clear, param.clear);
    auto& result = GetResult<Result>();
    result.sort = param.sort, result.attributes = param.attributes, result.clear = param.clear;
}

void MusicListSortPopup::OnChoose(host::Toggle& toggle) {
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Small);
    auto& result = GetResult<Result>();
    for (auto [choice, value] :
         {std::pair(&sort, &result.sort), std::pair(&attributes, &result.attributes), std::pair(&clear, &result.clear)})
        for (size_t i = 0; i < choice->size(); ++i)
            if ((*choice)[i] == &toggle) *value = ValueOf(i);
}

host::Routine MusicListSortPresenter::Run() {
    using Control = SelectMusicControl;
    MusicListSortPopup::Param param;
    param.sort = int(MusicListSortType(Control::MusicList_Sort));
    param.attributes = Control::MusicList_Filtering_Attributes, param.clear = Control::MusicList_Filtering_Clear;
    const auto chosen = co_await velmorine::Show<MusicListSortPopup>(param);
    if (chosen.isOk) {
        Control::MusicList_Sort = MusicListSortType(chosen.sort);
        Control::MusicList_Filtering_Attributes = chosen.attributes;
        Control::MusicList_Filtering_Clear = chosen.clear;
    }
    Close(chosen.isOk);
}

}
