#include "screens/music/install_presenter.h"

#include "host/device/device.h"
#include "masterdata/download/free_space.h"
#include "masterdata/preload_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

host::Async<bool> InstallMusicPresenter::Install(int16_t music) {
    downloadProgress = 0;
    const Song* song = MusicDataWrapper::GetData(music);
    if (const AlbumInfo* album = song ? song->Album() : nullptr) {
        std::optional<LoadingIndicator::Holder> busy;
        if (!SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading)) busy.emplace();  // the loading scene has a gauge
        co_await PreloadControl::PreloadTexture(album->ImageLargePath());
    }
    co_return co_await SelectMusicControl::DownloadMusic(
        music, [this](float progress) { downloadProgress = progress; }, [this] { return isDownload; });
}

host::Routine InstallMusicPresenter::TellOfFailure() {
    constexpr int64_t room = 8;  // megabytes needed for a song, with its charts and its image
    constexpr CommonPopup noSpace{"Popup_Exception_1Btn", 6109, CommonPopup::Urgent};
    if (FreeMegabytes() < room) co_return void(co_await noSpace.With({room}));

    MessagePopup::Param param;
    param.title = LocaleControl::GetString(202, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(202, LocaleType::Message, 0);
    param.btnCancelText = LocaleControl::GetString(202, LocaleType::Button, 1);
    Popup::ForceCancelButtonOnly = true;
    co_await velmorine::Show<MessagePopup>("Popup_Gauge_Failed", param);
}

host::Routine InstallMusicPresenter::Run() {
    const int16_t music = GameControl::SelectedMusicCode;
    const Song* song = MusicDataWrapper::GetData(music);
    const bool isReachable = host::Device::Reach() != host::Device::Network::None;
    const bool isWhole = song && (song->IsInstalledAll() || (isReachable && co_await Install(music)));
    if (isWhole) co_return Close(true);
    if (isReachable) co_await TellOfFailure();
    else co_await ViewControl::OpenNetworkNotConnectedPopup(true);
    SystemControl::Reset();
}

}
