/*
 * Pauses, resumes and fails a song, and shows the popups that go with each step. The pause button,
 * Escape, a lost connection and a lost focus lead to OpenPausePopup, which halts the sequencer,
 * music and video together. Continuing runs a countdown, whose callback is Resume. ClosePopups
 * comes before a new popup or countdown, so that an old one can't stay on screen or resume the
 * song from behind.
 */
#include "basic/local_config.h"
#include "basic/locale_control.h"
#include "basic/tunables/game.h"
#include "host/device/device.h"
#include "play/screen/ingame_view.h"
#include "play/screen/play_intro.h"

namespace velmorine {

// Without streaming mode, a missing network doesn't matter and isn't even queried.
static bool IsOffline() {
    return LocalConfig::ENABLE_STREAMING_MODE && host::Device::GetNetwork() == host::Device::Network::None;
}

void IngameView::OnPauseButton() {
    if (state_ >= STATE::Stopped) return;  // the song is over
    // The countdown isn't checked here, so pausing during it cancels it and brings the popup back.
    if (PopupGameOver.IsActive() || PopupPause.IsActive() || PopupNetworkPause.IsActive()) return;
    PlaySfxAndGetId(INGAME_SFX::PAUSE);
    OpenPausePopup();
}

void IngameView::OpenPausePopup() {
    ClosePopups();
    PopupPanelObj.SetActive(true);
    // In custom mode, the panel opens without a popup while online. AppResume later checks
    // PopupNetworkPauseSync to decide whether the song may go on by itself.
    if (Flags().IsCustomMode) PopupNetworkPauseSync.SetActive(IsOffline());
    else (IsOffline() ? PopupNetworkPause : PopupPause).SetActive(true);
    intro->object().visible = false;
    Pause();
}

void IngameView::ClosePopups() {
    StopCountdown();
    for (const UICache* popup : {&PopupPause, &PopupNetworkPause, &PopupNetworkPauseSync, &PopupGameOver})
        popup->SetActive(false);
    // The panel is hidden too, so callers must activate it again after this call if they want to
    // show something on it.
    PopupPanelObj.SetActive(false);
}

void IngameView::PauseWhileOffline() {
    // An open PopupPause doesn't end the call here: outside custom mode, it is replaced by
    // PopupNetworkPause when the connection drops.
    if (!IsOffline() || PopupNetworkPause.IsActive() || PopupNetworkPauseSync.IsActive()) return;
    if (!PopupGameOver.IsActive()) OpenPausePopup();
}

void IngameView::OnClickContinue() {
    // While offline, the click has no effect and the popup stays open.
    if (!IsOffline()) StartCountdown();
}

void IngameView::StartCountdown() {
    ClosePopups();
    PopupPanelObj.SetActive(true);
    PauseContinueAudioHandle = PlaySfxAndGetId(INGAME_SFX::RESUMEBEEP);
    PopupPauseContinue.AnimationPlayAndShow(true, true);
    // Keeping the handle lets StopCountdown cancel the callback if the player pauses again before
    // it runs.
    PauseContinueHandle =
        Wait::Active(3, true, [resume = MakeCallback(&IngameView::Resume)](const Wait::Data&) { resume(); });
}

void IngameView::StopCountdown() {
    // Each handle is reset as it is read, so a repeated call doesn't stop the old one again.
    Wait::Stop(std::exchange(PauseContinueHandle, {}));
    MinaAudio::Stop(std::exchange(PauseContinueAudioHandle, -1));
    PopupPauseContinue.SetActive(false);
}

void IngameView::Pause() {
    datas_.LoadedSequencer->Pause();
    // The sequencer is paused first, so the music receives the time at which the sequencer
    // stopped.
    music_->Pause(datas_.LoadedSequencer->Sec());
    if (hasVideo_) videoPlayer->Pause();
    keyNames->isPlaying = false;
    IsPaused = true;
}

void IngameView::Resume() {
    PauseContinueAudioHandle = -1;  // lets the countdown's sound play to its end
    ClosePopups();
    intro->object().visible = true;
    IsPaused = false;
    // In the intro, for example, only the popups, the count-in and the flag change; the sequencer,
    // music and video must not start from here.
    if (state_ != STATE::Running) return;
    keyNames->isPlaying = true;
    datas_.LoadedSequencer->Play();
    music_->Resume(datas_.LoadedSequencer->Sec());
    if (hasVideo_) videoPlayer->Play();
}

void IngameView::OnGameOver() {
    if (PopupGameOver.IsActive() || state_ != STATE::Running) return;  // a song that has just ended can't fail
    // The button stays unusable until OnStageContinue enables it again.
    BtnPause->SetUsable(false);
    Pause();
    DoEvent(EVENT::Gameover);
}

void IngameView::ShowGameOverPopup(int headphoneCount) {
    ClosePopups();
    PlaySfxAndGetId(INGAME_SFX::GAMEOVER);
    HeadphoneNum->text = std::to_string(headphoneCount);
    continueDiamondNum->text = std::to_string(GameTunables::continueDiamondCost);
    // Hides a message that an earlier attempt may have left visible.
    ActiveGameoverErrorMessage(false);
    PopupPanelObj.SetActive(true);
    PopupGameOver.AnimationPlayAndShow(true, true);
    // Without this pause, a tap meant for a note could buy something or leave the song.
    Start(Wait::BlockTouches(0.8f));
}

// Shows or hides the lost-connection message in the game-over popup.
void IngameView::ActiveGameoverErrorMessage(bool active) {
    gameOverErrorMessage->text = LocaleControl::BuiltInText(
        "연결이 끊겼어요. 잠시 후 다시 시도해 주세요.", "通信が切れました。しばらくしてからもう一度お試しください。",
        "The connection was lost. Please try again in a moment.");
    gameOverErrorMessage->object().SetActive(active);
}

void IngameView::OnStageContinue() {
    session_->Continue();
    // The gauges are redrawn now because Continue has changed the session, while the song itself
    // stays paused until the countdown ends.
    renderer->RenderFeverAndLifeGauge(session_->State().CurrentFeverState, session_->State().CurrentGaugeNormalized(),
                                      false);
    BtnPause->SetUsable(true);
    StartCountdown();
}

void IngameView::AppSuspend() {
    // Set in every state, even if no popup opens, because StartMusic and PauseWhileUnfocused read
    // it later.
    IsSuspended = true;
    const bool isPlaying = state_ == STATE::Intro || state_ == STATE::Running;
    if (isPlaying && !PopupGameOver.IsActive()) OpenPausePopup();
}

void IngameView::AppResume() {
    IsSuspended = false;
    // Outside custom mode, the pause popup stays open until the player continues. Custom mode has
    // no such popup while online, so the song resumes at once, without a countdown.
    const bool shouldResume = Flags().IsCustomMode && state_ == STATE::Running && !PopupNetworkPauseSync.IsActive();
    if (shouldResume) Resume();
}

// Pauses if another window has the focus, since the player can't hit notes then. This also applies to count-ins and
// countdowns, but not to automatic play or concert recordings.
void IngameView::PauseWhileUnfocused() {
    const bool isUnfocused = host::Input::now.isUnfocused && !autoPlayer_ && !IsMoviePlayer();
    if (isUnfocused && !IsCoveredByPopup()) AppSuspend();
    if (!isUnfocused && IsSuspended) AppResume();
}

void IngameView::PushedEscapeKey() {
    const bool isHelpOpen = state_ == STATE::ReadyToStart;
    if (!IsLoaded() || isHelpOpen || state_ >= STATE::Stopped) return;
    const PlayFlags& flags = Flags();
    if (flags.IsGameSettingAutoSync || (flags.IsSyncMode && flags.IsTutorialPlay)) return;
    // Escape pauses if the panel is closed or a countdown is running, and continues from a pause
    // popup. In the game-over popup it leaves the song, but not while a Wait is active.
    if (!PopupPanelObj.IsActive() || PopupPauseContinue.IsActive()) OnPauseButton();
    else if (PopupPause.IsActive() || PopupNetworkPause.IsActive()) OnClickContinue();
    else if (PopupGameOver.IsActive() && !Wait::IsActive()) DoEvent(EVENT::SelectMusic);
}

void IngameAndroidEscape::Update() {
    auto* view = object().Get<IngameView>();
    if (view && host::Input::now.WasPressed(host::Key::Escape)) view->PushedEscapeKey();
}

}
