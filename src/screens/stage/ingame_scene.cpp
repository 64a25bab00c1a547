/*
 * Runs one play of a song, from the loaded data to the next scene. OnOpen() prepares the device,
 * binds the view's events and hands over the data. The event handlers then either act on the
 * running play or call LeaveTo(), which changes the state and starts the scene change. Events
 * count only in the Ingame state, so the first LeaveTo() ends their handling. OnClose() undoes the
 * changes to input, resolution and sleep settings.
 */
#include "screens/stage/ingame_scene.h"

#include "basic/tunables/game.h"
#include "engine_ext/coroutine_task_manager.h"
#include "engine_ext/remote/www_file.h"
#include "engine_ext/screen.h"
#include "foundation/log.h"
#include "native/sound/bgm_player.h"
#include "network/network_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/headphone_gate.h"
#include "shared_ui/top_view.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/popup_sound.h"
#include "shell/scene/scene_control.h"
#include "shell/services/tapp_effect_view.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/direct_song_start.h"
#include "state/stage/result_control.h"
#include "state/stage/stage_control.h"
#include "state/store/store_control.h"
#include "widgets/input/camera.h"
#include "wire/response_code.h"

namespace velmorine {

// Switches between multi-touch input, which the play screen handles itself, and normal input for the other screens.
static void ConfigureInput(bool isPlaying) {
    host::Device::multiTouch = isPlaying;
    UICamera::EnableProcessMouse = UICamera::EnableProcessTouch = UICamera::EnableProcessOthers = !isPlaying;
    if (auto* tapEffects = TappEffectView::Instance()) tapEffects->EnableTapEffect = !isPlaying;
}

void IngameScene::OnOpen() {
    // Must come before the BindEvent() calls, which register their handlers with the view.
    view_ = static_cast<IngameView*>(static_cast<WidgetView*>(MainViewComponent));
    SleepTimeoutWrapper::SetNeverSleep();
    WWWFile::StopTasks();
    BgmPlayer::StopAll();
    ScreenReducer::ResetResolution(GameControl::Quality);
    if (TopView* topView = TopView::Instance()) topView->Inactive(), topView->InactiveEffect();
    BackgroundImage::Inactive();
    ConfigureInput(true);

    BindEvent(EVENT::Over, [this] { OnSongOver(); });
    BindEvent(EVENT::Clear, [this] { OnStageClear(); });
    BindEvent(EVENT::Leave, [this] { LeaveTo(STATE::Leave, SCENE_TYPE::Lobby, 0.6f); });
    BindEvent(EVENT::Gameover, [this] { OnGameOver(); });
    BindEvent(EVENT::Retry, [this] { OnRetry(); });
    BindEvent(EVENT::SelectMusic, [this] {
        PlaySound(PopupSoundType::Select);
        LeaveTo(STATE::SelectMusic, SCENE_TYPE::SelectMusic, 0.8f);
    });
    BindEvent(EVENT::StageContinue, [this] { Start(PayToContinue()); });
    BindEvent(EVENT::DeprecatedInterface_SendLeague, [] { IngameView::IsTutorialNext = true; });
    BindEvent(EVENT::DeprecatedInterface_ClearTutorial, [this] { OnCalibrated(); });
    BindEvent(EVENT::EXIT, [] { SystemControl::Reset(); });

    LoadingIndicator::Complete();
    SetState(STATE::Ingame);
    // Both are set before Load(), so that they are in place when loading begins.
    view_->AutoPlayError = DirectSongStart::autoPlayError, view_->TestPlayTime = DirectSongStart::startSec;
    // std::exchange leaves preparedData empty, so the static member doesn't keep the song's data
    // after the view has taken it.
    view_->Load(std::exchange(preparedData, {}));
}

void IngameScene::OnClose() {
    // Leave() has already unloaded the view, but a close that didn't pass through it still needs
    // this call.
    if (view_) view_->Unload();
    MinaAudio::Reset();  // stops all sounds
    ConfigureInput(false);
    ScreenReducer::ResetResolution(-1);
    SleepTimeoutWrapper::SetSystemSetting();
}

void IngameScene::OnUpdate() {
    // There may be no value to compare in a frame. The sign is dropped: gaps of -0.012 and 0.008
    // seconds leave 0.012, which is logged as 12.0 ms.
    if (const auto musicAheadSec = view_->MusicAheadSec())
        maxDriftSec_ = std::max(maxDriftSec_, std::abs(*musicAheadSec));
}

// Calls `action` whenever `event` occurs, unless this screen is closing or PayToContinue() is running.
void IngameScene::BindEvent(EVENT event, std::function<void()> action) {
    view_->AddEvent(static_cast<int>(event), [this, action](int, host::SceneObject*) {
        if (State() == int(STATE::Ingame) && !isContinueProcess_) action();
    });
}

void IngameScene::LeaveTo(STATE state, SCENE_TYPE nextScene, float fadeSec) {
    // Set before Leave() starts, because Leave() reads the state, and so that a second event
    // during the fade can't start another scene change.
    SetState(state);
    Start(Leave(nextScene, fadeSec));
}

host::Routine IngameScene::Leave(SCENE_TYPE nextScene, float fadeSec) {
    view_->WaitCollider.SetActive(true);
    if (fadeSec > 0) {
        constexpr float fadeDepth = -150;
        // Fade::Out() reports its end through a callback; the Answer lets this routine wait for
        // it.
        Answer<bool> fadedOut;
        Fade::Out({0, 0, 0, 1}, fadeSec, [setDone = fadedOut.MakeCallback()] { setDone(true); }, fadeDepth);
        co_await fadedOut;
    }
    if (State() == int(STATE::Leave)) co_await Wait::BlockTouches(1);
    // Done after the fade, so that the play screen doesn't disappear before the picture is black.
    view_->Unload();
    // The payment may have been taken although its answer was lost, so the player's data is
    // fetched again.
    if (isPaymentUnconfirmed_) UserControl::UpdatePlayerInfo();
    if (nextScene == SCENE_TYPE::Lobby && host::Device::GetNetwork() == host::Device::Network::None)
        NetworkControl::CheckNetworkNotReachable = true;
    SetStateOpenScene(nextScene);
}

// Sends the results immediately. Otherwise, players who close the game during the final animation would lose their
// rewards.
void IngameScene::OnSongOver() {
    const PlayState& playState = view_->Session().State();
    ResultControl::StoreResults(playState);
    // Not awaited here: the pending answer is kept while the final animation goes on. The results
    // have to be stored before this call.
    StageControl::pendingCompletion = StageControl::StageComplete();
    if (!DirectSongStart::autoPlayError) return;
    // Binds by position, so the names must follow the order of JudgementCount, from Miss to Super
    // Perfect.
    const auto& [missCount, goodCount, perfectCount, superPerfectCount] = playState.JudgementCount;
    Log("score {}, {} Super Perfect, {} Perfect, {} Good, {} Miss; music and notes at most {:.1f} ms apart",
        GameControl::ResultsInstance()->TotalScore, superPerfectCount, perfectCount, goodCount, missCount,
        maxDriftSec_ * 1000);
}

void IngameScene::OnStageClear() {
    // A live video leads back to the song selection instead of a result.
    const bool showsResult = GameControl::PlayMode != PLAYMODE_TYPE::MoviePlayer;
    LeaveTo(STATE::StageClear, showsResult ? SCENE_TYPE::Result : SCENE_TYPE::SelectMusic);
}

void IngameScene::OnGameOver() {
    view_->ShowGameOverPopup(
        SelectMusicControl::GetPlayHeadphoneCount(GameControl::SelectedMusicCode, GameControl::SelectedDifficult));
    StoreControl::ConditionIncrease(PrintSight::None, ActionType::GameOver);
}

// Waits for the next screen to open, then tells the player that they need more headphones (spent on songs) and offers
// to open the store.
static host::Routine OfferHeadphones() {
    // Both conditions are needed: as long as there is no scene instance, there is no new scene on
    // which to show the offer.
    co_await host::Until(
        [] { return SceneControl::SceneInstance() && !SceneControl::IsCurrentScene(SCENE_TYPE::Ingame); });
    co_await HeadphonePayment::OfferStore();
}

void IngameScene::OnRetry() {
    constexpr float retryFadeSec = 0.8f, lobbyFadeSec = 0.4f;
    PlaySound(PopupSoundType::Select);
    // A retry goes through the loading scene again, which prepares a new session. Live videos skip
    // the headphone check.
    if (GameControl::PlayMode == PLAYMODE_TYPE::MoviePlayer || HeadphonePayment::HasEnoughHeadphones())
        return LeaveTo(STATE::Retry, SCENE_TYPE::IngameLoading, retryFadeSec);
    LeaveTo(STATE::Retry, SCENE_TYPE::Lobby, lobbyFadeSec);
    // Given to the task manager because the offer has to wait until after this scene has ended.
    CoroutineTaskManager::AddTask(OfferHeadphones());
}

host::Routine IngameScene::PayToContinue() {
    constexpr int notEnoughDiamondsTextId = 1005;
    // Opening the store would end the session, so this popup has no link to it.
    constexpr CommonPopup shortagePopup{"Popup_Money_1Btn", notEnoughDiamondsTextId, 0, MoneyPopup::TYPE::Diamond};
    isContinueProcess_ = true;
    view_->ActiveGameoverErrorMessage(false);
    PlaySound(PopupSoundType::Select);
    // Stays in place if no request is sent, so too few diamonds on this device and a refusal by
    // the server lead to the same popup.
    int responseCode = ResponseCode::NOT_ENOUGH_DIAMOND;
    if (UserControl::Diamond() >= GameTunables::continueDiamondCost) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await StageControl::StageContinue();
        // Only a connection error leaves the payment in doubt. A later attempt with a definite
        // answer clears this again.
        isPaymentUnconfirmed_ = responseCode == ResponseCode::HTTP_ERROR;
    }
    if (responseCode == ResponseCode::OK) view_->OnStageContinue();
    else if (responseCode != ResponseCode::NOT_ENOUGH_DIAMOND) view_->ActiveGameoverErrorMessage(true);
    else co_await shortagePopup();
    // Reset last, so that events are ignored until the shortage popup has closed.
    isContinueProcess_ = false;
}

// The first calibration normally takes place before the player signs in, so it leads back to the title screen.
void IngameScene::OnCalibrated() {
    // Read before the next line sets the flag, because the choice of scene below needs the old
    // value.
    const bool isFirstCalibration = !LoginControl::IsFinishedTutorialSkip;
    if (isFirstCalibration) LoginControl::IsFinishedTutorialSkip = true, LoginControl::IsFinishedFirstAutoSync = true;
    LeaveTo(STATE::DeprecatedInterface_TutorialClear, isFirstCalibration ? SCENE_TYPE::Title : SCENE_TYPE::Lobby);
}

}
