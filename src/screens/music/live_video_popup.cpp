#include "screens/music/live_video_popup.h"

#include "play/loading/game_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"

namespace velmorine {

void LiveVideoCellView::SetData(const Param& param) {
    param_ = param;
    ShowVideo(param);
    const bool isChosen = LiveVideoControl::SelectedVideoCode() == param.videoCode;
    selectToggle->usable = !param.isLocked;
    toggleText->text = isChosen ? param.selectedText : param.selectText;
    if (isChosen) selectToggle->Set(true), FinishNewChecking();
    else selectToggle->SetQuietly(false);  // rows are reused, so this may still be on
}

void LiveVideoCellView::OnToggle(host::Toggle& toggle) {
    toggleText->text = toggle.on() ? param_.selectedText : param_.selectText;
    if (!toggle.on()) return;
    PlaySound(PopupSoundType::Select);
    Choose(param_);
    FinishNewChecking();
}

void LiveVideoCellView::FinishNewChecking() {
    newIcon->SetActive(false);
    LiveVideoControl::FinishNewChecking(param_.videoCode);
}

void LiveVideoPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& cells = GetParam<Param>().cellParams;
    list->Show<LiveVideoCellView>(int(cells.size()), [this](LiveVideoCellView& cell, int index) {
        cell.SetData(GetParam<Param>().cellParams[size_t(index)]);
    });
}

host::Routine LiveVideoPresenter::Run() {
    constexpr int texts = 7070, chosen = 32030101, choose = 32030102;
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    if (!song) co_return;
    LiveVideoControl::Opened opened;
    {
        const auto busy = LoadingIndicator::Hold();
        opened = co_await LiveVideoControl::VideoList(song->Code());
    }
    LiveVideoPopup::Param param;
    param.title = LocaleControl::GetString(texts, LocaleType::Title, 0);
    param.btnCancelText = LocaleControl::GetString(texts, LocaleType::Button, 0);
    param.cellParams = LiveVideoCell::ParamsOf<LiveVideoCellView::Param>(*song, opened);
    for (auto& cell : param.cellParams) {
        cell.isNew = !cell.isLocked && LiveVideoControl::IsNew(cell.videoCode);
        cell.selectText = LocaleControl::GetString(choose), cell.selectedText = LocaleControl::GetString(chosen);
    }
    co_await velmorine::Show<LiveVideoPopup>(param);
    Close(true);
}

}
