/*
 * Lists a song's live videos and stores the one the player turns on. The presenter fetches the
 * available videos, builds the cell parameters and shows the popup, whose list fills its rows
 * through SetData. The selection and the record of new videos live in LiveVideoControl, not in the
 * rows.
 */
#include "screens/music/live_video_popup.h"

#include "play/loading/game_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"

namespace velmorine {

void LiveVideoCellView::SetData(const Param& param) {
    // Stored first, because FinishNewChecking below takes the video code from `param_`.
    param_ = param;
    ShowVideo(param);
    const bool isSelected = LiveVideoControl::SelectedVideoCode() == param.videoCode;
    selectToggle->usable = !param.isLocked;
    toggleText->text = isSelected ? param.selectedText : param.selectText;
    // Set the toggle even if it should be off: the list reuses its rows, so the toggle may still be on from another
    // video.
    if (isSelected) selectToggle->Set(true), FinishNewChecking();
    else selectToggle->SetWithoutNotifying(false);
}

void LiveVideoCellView::OnToggle(host::Toggle& toggle) {
    toggleText->text = toggle.isOn() ? param_.selectedText : param_.selectText;
    // A toggle that goes off only changes its text. The selection is replaced by the row that goes
    // on.
    if (!toggle.isOn()) return;
    PlaySound(PopupSoundType::Select);
    SelectVideo(param_);
    FinishNewChecking();
}

void LiveVideoCellView::FinishNewChecking() {
    newIcon->SetActive(false);
    LiveVideoControl::FinishNewChecking(param_.videoCode);
}

void LiveVideoPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& cellParams = GetParam<Param>().cellParams;
    // Rows are filled again as they are reused, so the callback looks up the parameters by index
    // each time.
    list->Show<LiveVideoCellView>(int(cellParams.size()), [this](LiveVideoCellView& cell, int index) {
        cell.SetData(GetParam<Param>().cellParams[size_t(index)]);
    });
}

host::Routine LiveVideoPresenter::Run() {
    constexpr int popupTextId = 7070, playingTextId = 32030101, chooseTextId = 32030102;
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    if (!song) co_return;
    LiveVideoControl::AvailableVideos availableVideos;
    {
        // The inner scope removes the loading indicator before the popup opens. `availableVideos`
        // is declared outside it because the cells need it later.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        availableVideos = co_await LiveVideoControl::VideoList(song->Code());
    }
    LiveVideoPopup::Param param;
    param.title = LocaleControl::GetString(popupTextId, LocaleType::Title, 0);
    param.btnCancelText = LocaleControl::GetString(popupTextId, LocaleType::Button, 0);
    param.cellParams = LiveVideoCell::GetCellParams<LiveVideoCellView::Param>(*song, availableVideos);
    for (auto& cellParam : param.cellParams) {
        // A locked video gets no badge, even if it counts as new.
        cellParam.isNew = !cellParam.isLocked && LiveVideoControl::IsNew(cellParam.videoCode);
        cellParam.selectText = LocaleControl::GetString(chooseTextId),
        cellParam.selectedText = LocaleControl::GetString(playingTextId);
    }
    co_await velmorine::Show<LiveVideoPopup>(param);
    Close(true);
}

}
