#include "screens/stage/loading_scene.h"

#include "engine_ext/screen.h"
#include "foundation/event/broadcast_tunnel.h"
#include "masterdata/download/free_space.h"
#include "masterdata/download/movie_loader.h"
#include "native/sound/bgm_player.h"
#include "network/api_except_control.h"
#include "screens/stage/ingame_scene.h"
#include "screens/stage/loading_choice.h"
#include "shared_ui/background_image.h"
#include "shared_ui/headphone_gate.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/account/tutorial_control.h"
#include "state/music/live_videos.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_control.h"

namespace velmorine {

constexpr int noVideoTextId = 211;

void IngameLoadingScene::OnOpen() {
    SleepTimeoutWrapper::SetNeverSleep();
    BgmPlayer::StopAll();
    if (IsPlayMode(PLAYMODE_TYPE::AutoSync)) GameControl::SelectedMusicCode = GameControl::AutoSyncMusic;
    GameControl::OpenResults();
}

void IngameLoadingScene::OnLayout() {
    LoadingIndicator::Complete();
    Fade::Close();
    if (TopView* topView = TopView::Instance()) topView->Inactive(), topView->InactiveEffect();
    BackgroundImage::Inactive();
    Start(LoadAndStart());
}

void IngameLoadingScene::OnUpdate() {
    if (loader_) View().UpdateProgress(loader_->progress.Progress());
}

host::Routine IngameLoadingScene::LoadAndStart() {
    SetState(StateType::Main);
    ShowLayout();
    co_await host::Until(
        [&] { return !IsPlayMode(PLAYMODE_TYPE::Game) || View().IsDone() || host::Clock::now > imageDeadline_; });

    SetState(StateType::LoadingAndNetwork);
    View().StartProgress();
    const bool isInstalled = IsPlayMode(PLAYMODE_TYPE::AutoSync) ||  // the calibration song needs no installation
                             (co_await PresenterFactory::Run(PresenterFactory::Type::InstallMusic)).isOk;
    if (Restart::IsRestarting) co_return;
    if (!isInstalled || !co_await LoadSong()) co_return GoBack();

    auto paymentResponse = PayForSession();
    const auto finalLoadingJob = Start(RunWhileUnpaused(loader_->OnLoading_N_FinalCleanup()));
    const int responseCode = co_await paymentResponse;
    if (responseCode != ResponseCode::OK) co_return co_await HandleStartError(responseCode);
    loader_->Datas.setup.isCollectEvent = GameControl::IsCollectEvent;
    co_await host::UntilEnded(finalLoadingJob);
    if (IsPlayMode(PLAYMODE_TYPE::AutoSync)) {
        View().HideProgress();  // calibration starts only when the player presses the button
        co_await host::Until([this] { return View().IsClickSyncButton(); });
    }
    co_await GoToIngame();
}

// Starts a song's session on the server, which usually costs headphones, or pays for a live video. Call this only after
// loading has succeeded, so that players aren't charged if files are missing or corrupt.
Answer<int> IngameLoadingScene::PayForSession() {
    if (IsPlayMode(PLAYMODE_TYPE::Game)) return StageControl::StageStart(TutorialControl::IsCompleted());
    if (IsPlayMode(PLAYMODE_TYPE::MoviePlayer) && SceneControl::PrevSceneId() != SCENE_TYPE::Ingame)
        return SelectMusicControl::VideoStart(GameControl::SelectedMusicCode);
    return ReadyAnswer(int(ResponseCode::OK));
}

// Runs `routine`, but pauses while network requests are on hold, for example while asking the player to retry one.
host::Routine IngameLoadingScene::RunWhileUnpaused(host::Routine routine) {
    for (host::Job job(std::move(routine)); job.Advance();) {
        co_await host::NextFrame();
        co_await host::Until([] { return !Client::isPaused(); });
    }
}

// Loads the song and, if needed, its live video. If the session can't start, shows a message and returns false.
host::Async<bool> IngameLoadingScene::LoadSong() {
    loader_.emplace(SelectedPlaySetup(), SelectedPlayPictures());
    const std::string videoPath = loader_->Datas.setup.song.video = co_await LoadLiveVideo();
    if (IsPlayMode(PLAYMODE_TYPE::MoviePlayer) && videoPath.empty()) co_return false;

    bool isLoaded = false;
    co_await RunWhileUnpaused([&]() -> host::Routine { isLoaded = co_await loader_->Load(); });
    if (!isLoaded) {
        constexpr int corruptFilesTextId = 210, genericErrorTextId = 6020;
        const bool isCalibration = IsPlayMode(PLAYMODE_TYPE::AutoSync);  // calibration has no files to download again
        DeleteCorruptFiles(loader_->Datas);
        co_await ViewControl::OpenNotice1BtnPopup(isCalibration ? genericErrorTextId : corruptFilesTextId);
        co_return false;
    }
    View().ShowSyncButton(true);
    co_return true;
}

// Downloads the selected live video if necessary, and returns its path. Returns an empty string if no video is needed,
// or if it can't be loaded.
host::Async<std::string> IngameLoadingScene::LoadLiveVideo() {
    const bool isVideoBackground = GameControl::SelectedMusicLiveMode == GAMELIVEMODE_TYPE::MOVIE_MODE;
    const bool isVideoOnly = IsPlayMode(PLAYMODE_TYPE::MoviePlayer);
    const LiveVideo* liveVideo = LiveVideoDataWrapper::GetData(GameControl::SelectedLiveVideoCode);
    std::string filePath;
    const bool needsVideo = isVideoOnly || (isVideoBackground && IsPlayMode(PLAYMODE_TYPE::Game));
    if (liveVideo && needsVideo) {
        const int64_t downloadSize = (co_await MovieLoader::DownloadSize(liveVideo->VideoLabel())).value_or(0);
        const double downloadMegabytes = downloadSize / 1024. / 1024;
        if (FreeMegabytes() < downloadMegabytes) {
            const CommonPopup popup{"Popup_Exception_1Btn", noSpaceTextId, CommonPopup::Urgent};
            co_await popup.OpenWithValues({FormatText("{0:f1}", {downloadMegabytes})});
            co_return "";
        }
        filePath = co_await MovieLoader::Load(liveVideo->VideoLabel(), [&](float progress) {
            if (downloadSize > 0) View().ShowDownloadProgress(progress, downloadMegabytes);
        });
        View().HideDownloadProgress();
    }
    if (isVideoOnly && filePath.empty()) co_await ViewControl::OpenNotice1BtnPopup(noVideoTextId);
    co_return filePath;
}

// The functions below leave the loading screen.

host::Routine IngameLoadingScene::GoToIngame() {
    SetState(StateType::GoToIngame);
    LoadingIndicator::Complete();
    View().HideLoadingText();
    View().UpdateProgress(1);
    constexpr float fadeSec = 0.7f, fadeDepth = -150;
    Answer<bool> fadedOut;
    Fade::Out({0, 0, 0, 1}, fadeSec, [setDone = fadedOut.MakeCallback()] { setDone(true); }, fadeDepth);
    co_await fadedOut;
    IngameScene::preparedData = std::move(loader_->Datas);
    SetStateOpenScene(SCENE_TYPE::Ingame);
}

host::Routine IngameLoadingScene::HandleStartError(int responseCode) {
    LoadingIndicator::Complete();
    if (IsPlayMode(PLAYMODE_TYPE::MoviePlayer)) {
        co_await ViewControl::OpenNotice1BtnPopup(noVideoTextId);
        SelectMusicControl::ForcedSelectMusicInfo = true;
        co_return GoBack();
    }
    switch (responseCode) {
        case ResponseCode::NOT_GAME_EVENT_TIME:
        case ResponseCode::NOT_MATCH_EVENT_PARAMETER: {
            constexpr int priceChangedTextId = 6100;
            co_await ViewControl::OpenNotice1BtnPopup(priceChangedTextId);
            UpdateTunnel::Notify(UserEvent::Headphone), UpdateTunnel::Notify(UserEvent::StoreHeadphone);
            LoadingIndicator::Active();
            co_return SetStateOpenScene(SCENE_TYPE::Lobby);
        }
        case ResponseCode::NOT_ENOUGH_HEADPHONE:  // the headphone count on this device may be outdated
            co_await UserControl::UpdatePlayerInfo();
            co_await HeadphonePayment::OfferStore();
            if (SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading)) GoBack();
            co_return;
        default: ApiExceptControl::Except(0);
    }
}

// Leaves this screen without starting a session. If the first calibration can't start, it is skipped.
void IngameLoadingScene::GoBack() {
    // The top bar may already have deducted the price. This shows the actual number of headphones again.
    UpdateTunnel::Notify(UserEvent::Headphone);
    if (!IsPlayMode(PLAYMODE_TYPE::AutoSync)) return SetStateOpenScene(SCENE_TYPE::SelectMusic);
    const bool isFirstCalibration = !LoginControl::IsFinishedTutorialSkip;
    if (isFirstCalibration) LoginControl::IsFinishedTutorialSkip = true;
    SetStateOpenScene(isFirstCalibration ? SCENE_TYPE::Title : SCENE_TYPE::Lobby);
}

}
