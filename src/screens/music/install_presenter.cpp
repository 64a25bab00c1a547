/*
 * Makes sure that the selected song's files are on the device before reporting success. Any other
 * outcome shows an error popup and then resets the game. InstallSong passes callbacks that write
 * `downloadProgress` and read `isDownload`, so the owner of the presenter can follow the download
 * and hold it back through these two fields.
 */
#include "screens/music/install_presenter.h"

#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "host/device/device.h"
#include "masterdata/download/free_space.h"
#include "masterdata/preload_control.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

host::Async<bool> InstallMusicPresenter::InstallSong(int16_t songCode) {
    downloadProgress = 0;
    const Song* song = MusicDataWrapper::GetData(songCode);
    if (const AlbumInfo* album = song ? song->Album() : nullptr) {
        // Optional, so that the indicator can be left out in the loading scene but otherwise lasts
        // until the cover has loaded.
        std::optional<LoadingIndicator::Holder> loadingIndicator;
        // The loading scene has its own progress bar, so it needs no loading indicator.
        if (!SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading)) loadingIndicator.emplace();
        co_await PreloadControl::PreloadTexture(album->ImageLargePath());
    }
    // Both callbacks use this presenter's fields, so it must stay alive until the download has
    // ended.
    co_return co_await SelectMusicControl::DownloadMusic(
        songCode, [this](float progress) { downloadProgress = progress; }, [this] { return isDownload; });
}

host::Routine InstallMusicPresenter::ShowInstallError() {
    constexpr int downloadFailedTextId = 202;
    constexpr int64_t requiredMegabytes = 8;  // enough for a song's audio, charts and background image
    constexpr CommonPopup noSpacePopup{"Popup_Exception_1Btn", noSpaceTextId, CommonPopup::Urgent};
    // The specific causes are tested before the general message. With 7 MB free the player sees
    // the space popup, with 8 MB the checks go on.
    if (FreeMegabytes() < requiredMegabytes) co_return void(co_await noSpacePopup.OpenWithValues({requiredMegabytes}));
    if (const std::error_code error = io::Storage::CheckAllWritable(Folders::persistent))
        co_return void(co_await ViewControl::OpenFolderNotWritablePopup(error));

    MessagePopup::Param param;
    param.title = LocaleControl::GetString(downloadFailedTextId, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(downloadFailedTextId, LocaleType::Message, 0);
    param.btnCancelText = LocaleControl::GetString(downloadFailedTextId, LocaleType::Button, 1);
    Popup::ForceCancelButtonOnly = true;
    co_await velmorine::Show<MessagePopup>("Popup_Gauge_Failed", param);
}

host::Routine InstallMusicPresenter::Run() {
    const int16_t songCode = GameControl::SelectedMusicCode;
    const Song* song = MusicDataWrapper::GetData(songCode);
    const bool isOnline = host::Device::GetNetwork() != host::Device::Network::None;
    // The order matters: an installed song needs no network, and InstallSong is only started
    // online. An unknown song code counts as not installed.
    const bool isInstalled = song && (song->IsInstalledAll() || (isOnline && co_await InstallSong(songCode)));
    if (isInstalled) co_return Close(true);
    if (isOnline) co_await ShowInstallError();
    else co_await ViewControl::OpenNetworkNotConnectedPopup(true);
    SystemControl::Reset();
}

}
