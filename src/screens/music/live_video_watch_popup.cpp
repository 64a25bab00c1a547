/*
 * Lets the player choose a live video to watch, if there are enough tickets for it. The presenter
 * loads the video list and the cover, then shows the popup. A row's button stores the selected
 * video and calls back into the popup, which raises Start and closes. A flag set by that event
 * tells the presenter whether to close with OK.
 */
#include "screens/music/live_video_watch_popup.h"

#include "basic/urls_control.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "play/loading/game_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "state/music/albums.h"
#include "state/music/select_music_control.h"
#include "wire/response_code.h"

namespace velmorine {

void WatchLiveVideoCellView::SetData(const Param& param, std::function<void()> selectCallback) {
    param_ = param, selectCallback_ = std::move(selectCallback);
    ShowVideo(param);
    // The price is shown as a deduction: a count of 3 gives "-3".
    videoWatchCountText->text = std::to_string(-param.consumeVideoWatchCount);
    selectButton->SetText(param.btnText);
    // The video must be unlocked and the tickets must cover the price. With a price of 3, holding
    // 3 is enough but holding 2 disables the button.
    selectButton->SetUsable(!param.isLocked && UserControl::VideoWatchItem() >= param.consumeVideoWatchCount);
}

void WatchLiveVideoCellView::OnSelect() {
    PlaySound(PopupSoundType::Select);
    SelectVideo(param_);
    // Comes last, because the callback closes the popup and the video must be selected by then.
    selectCallback_();
}

void WatchLiveVideoPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    ticketText->text = StringExtension::ToCommaSeparatedStringI(UserControl::VideoWatchItem());
    const Song* song = MusicDataWrapper::GetData(GetParam<Param>().music_id);
    if (!song) return;
    const AlbumInfo* album = song->Album();
    if (album) URLsControl::SetCdnTexture(musicAlbum, album->ImageLargePath());
    // Without an album, or with an unnamed one, the panel is hidden rather than left blank.
    albumPanel->SetActive(album && !album->Name().empty());
    albumName->SetText(album ? album->Name() : "");
    musicName->SetText(song->MusicName());
}

void WatchLiveVideoPopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& cellParams = GetParam<Param>().cellParams;
    emptyNotice->SetActive(cellParams.empty());
    list->Show<WatchLiveVideoCellView>(int(cellParams.size()), [this](WatchLiveVideoCellView& cell, int index) {
        cell.SetData(GetParam<Param>().cellParams[size_t(index)], [this] {
            // Raised before closing, so that the flag is already set when the presenter continues.
            DoEvent(TouchEvent::Start);
            Close();
        });
    });
}

host::Routine WatchLiveVideoPresenter::Run() {
    constexpr int popupTextId = 7071, watchTextId = 20404075;
    const Song* song = MusicDataWrapper::GetData(GameControl::SelectedMusicCode);
    if (!song) co_return;
    WatchLiveVideoPopup::Param param;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        const auto availableVideos = co_await LiveVideoControl::VideoList(song->Code());
        // If the request fails, no popup opens and the presenter doesn't report OK.
        if (availableVideos.code != ResponseCode::OK) co_return;
        param.cellParams = LiveVideoCell::GetCellParams<WatchLiveVideoCellView::Param>(*song, availableVideos);
        if (const AlbumInfo* album = song->Album())
            PreloadControl::AddDownloadPath("WatchLiveVideo", album->ImageLargePath());
        co_await PreloadControl::PreloadTexture("WatchLiveVideo");
    }
    param.title = LocaleControl::GetString(popupTextId, LocaleType::Title, 0);
    param.btnCancelText = LocaleControl::GetString(popupTextId, LocaleType::Button, 0);
    param.music_id = song->Code();
    for (auto& cellParam : param.cellParams) {
        // The price depends on the song alone, so the rows all show the same one.
        cellParam.consumeVideoWatchCount = SelectMusicControl::GetVideoWatchItemCount(song->Code());
        cellParam.btnText = LocaleControl::GetString(watchTextId);
    }
    // Starts as false, so dismissing the popup without a choice doesn't give OK. The handler and
    // this routine share ownership of the flag.
    const auto isVideoSelected = std::make_shared<bool>();
    co_await velmorine::Show<WatchLiveVideoPopup>(param, 0, [isVideoSelected](WatchLiveVideoPopup& popup) {
        popup.BindEvent(WatchLiveVideoPopup::TouchEvent::Start, [isVideoSelected] { *isVideoSelected = true; });
    });
    Close(*isVideoSelected);
}

}
