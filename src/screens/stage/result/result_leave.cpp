/*
 * Ends the results sequence and handles the two ways out: exit to song selection, or a retry that
 * goes to the loading scene. Complete() removes the touch lock and sets the one state in which
 * OnExit() reacts. Retry() runs as a coroutine whose early steps can each end it, which leaves the
 * player on the results.
 */
#include "engine_ext/screen.h"
#include "screens/stage/result/result_scene.h"
#include "shared_ui/headphone_gate.h"
#include "shared_ui/top_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"
#include "shell/popup/popup_sound.h"
#include "shell/scene/touch_lock.h"
#include "state/music/music_ranking_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_control.h"
#include "wire/response_code.h"

// The part of ResultScene that lets the player leave the results or play again.

namespace velmorine {

void ResultScene::Complete() {
    SetState(STATE::Complete);
    View().HideSkipBtn();
    if (TopView* topView = TopView::Instance()) topView->HideTouchLock();
    View().ChangeRetryCountColor();
    SleepTimeoutWrapper::SetSystemSetting();
}

void ResultScene::GoToScene(SCENE_TYPE scene) {
    SetState(STATE::Leave);
    LoadingIndicator::Active();
    SetStateOpenScene(scene);
}

void ResultScene::OnExit() {
    // Requires exactly Complete, so a second tap does nothing once GoToScene() has set Leave. A
    // running retry blocks the exit too.
    if (State() != int(STATE::Complete) || isRetrying_) return;
    PlaySound(PopupSoundType::Select);
    GoToScene(SCENE_TYPE::SelectMusic);
}

host::Routine ResultScene::Retry() {
    // The flag is set by the event handler before this coroutine starts. The destructor runs at
    // every `co_return`, so the button works again after a cancelled popup or a failed request.
    struct RetryGuard {  // resets `isRetrying_` when this function ends
        bool& isRetrying;
        ~RetryGuard() { isRetrying = false; }
    } const retryGuard{isRetrying_};
    constexpr int playAgainTextId = 6069;
    PlaySound(PopupSoundType::Select);
    if (!(co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, playAgainTextId)).isOk) co_return;
    if (!HeadphonePayment::HasEnoughHeadphones()) co_return co_await HeadphonePayment::OfferStore();
    // Comes before the payment display and the fades, so if it fails, the screen and music are
    // unchanged.
    if (!co_await LoadTopScore()) co_return;

    constexpr double musicFadeSec = 0.4;
    constexpr float screenFadeSec = 0.5f;
    // Only starts the fade. OnUpdate() lowers the volume frame by frame while this coroutine waits
    // below.
    musicFadeOut_ = {.start = host::Clock::now, .length = musicFadeSec};
    const TouchLock touchLock;
    co_await HeadphonePayment::ShowPayment();
    // Turns the callback of the fade into something that can be awaited, so the next scene opens
    // only after the screen has gone dark.
    Answer<bool> fadedOut;
    Fade::Out({0, 0, 0, 1}, screenFadeSec, [setDone = fadedOut.MakeCallback()] { setDone(true); });
    co_await fadedOut;
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
    SetStateOpenScene(SCENE_TYPE::IngameLoading);
}

// Loads this week's top score for the song, so that the next result can be compared with it.
host::Async<bool> ResultScene::LoadTopScore() {
    // Copied before the wait, so that the request and the stored score refer to the same song.
    const int16_t songCode = GameControl::SelectedMusicCode;
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    if (co_await StageControl::GetRankTopNMe(songCode, difficulty_) != ResponseCode::OK) co_return false;
    // Having no top entry isn't an error: nothing is stored and the retry goes on.
    if (const RankingUserInfo* topEntry = SelectMusicControl::GetSelectMusicTopInfo())
        MusicRankingControl::SetPlayMusicTopRank(songCode, topEntry->score, topEntry->nickname);
    co_return true;
}

}
