/*
 * Takes a loaded chart from the first fade to the final Clear event. Update starts it once loading
 * is done, then runs either the count-in or the chart, and both feed a clock and the touches to
 * the session before the renderer draws it. When the sequencer reaches its end, Stop halts the
 * playback, and OnEnd leads through the clear effect and a fade to the event. In custom mode the
 * chart neither starts nor ends by itself: another component calls GameFireRun and reacts to the
 * Stopped state.
 */
#include "play/screen/ingame_view.h"

#include "basic/tunables/tutorial_help.h"
#include "host/canvas/canvas.h"
#include "native/platform_clock.h"
#include "play/screen/play_intro.h"
#include "play/screen/play_keys.h"
#include "shell/overlay/fade.h"
#include "shell/presenter/presenter_factory.h"

#include <cmath>

namespace velmorine {

using host::Clock;

static constexpr host::Color kBlack{0, 0, 0, 1};
static constexpr float kFadeDepth = -150;
static constexpr float kMinIntroSec = 1.6f;

void IngameView::OnCreated() {
    instance_ = this;
    renderer->controller = this;
}

void IngameView::Update() {
    PauseWhileUnfocused();
    renderer->SetPaused(IsCoveredByPopup());
    if (state_ == STATE::Waiting && isReady_) GameReady();
    if (state_ != STATE::Intro && state_ != STATE::Running) return;
    PauseWhileOffline();
    state_ == STATE::Intro ? UpdateIntro() : UpdateGame();
}

void IngameView::GameReady() {
    // Leaving Waiting at once keeps Update from calling this again during the fade.
    state_ = STATE::Idle;
    if (!Fade::IsActive()) return GameStart();
    Fade::In(kBlack, 1, MakeCallback(&IngameView::GameStart), kFadeDepth);
}

void IngameView::GameStart() {
    state_ = STATE::ReadyToStart;
    if (Flags().IsCustomMode) return;
    if (IsMoviePlayer()) return GameFireRun();
    PresenterFactory::Open(PresenterFactory::Type::TutorialHelp,
                           TutorialHelpParam{.state = TutorialHelpTunables::STATE::InGame},
                           [start = MakeCallback(&IngameView::StartIntro)](const IPresenter::Result&) { start(); });
}

// Starts a count-in of four or eight beats. The lanes already react to touches.
void IngameView::StartIntro() {
    keyNames->object().SetActive(true);
    keyNames->Show(*session_);
    if (TestPlayTime > 0) return GameFireRun();
    const float secPerBeat = static_cast<float>(Context().GetTempo(0)->secPerBeat);
    // Short beats get a longer count-in: at 0.3 seconds per beat, four beats last 1.2 seconds,
    // less than 1.6, so eight are counted. At 0.5 seconds, four are enough.
    introBeatsLeft_ = secPerBeat * 4 < kMinIntroSec ? 8 : 4;
    introSec_ = -secPerBeat * static_cast<float>(introBeatsLeft_);
    ++introBeatsLeft_;  // the next update counts the first beat
    state_ = STATE::Intro;
    intro->Show(*session_);
    if (IsSuspended) OpenPausePopup();
}

void IngameView::UpdateIntro() {
    // A pause stops the time but not the updates, so the session and the renderer keep running
    // with isPlaying false.
    if (!IsPaused) introSec_ += static_cast<float>(Clock::delta);
    const auto& tempo = *Context().GetTempo(0);
    const double beat = introSec_ * tempo.beatPerSec;
    // Rounds up, so a beat counts as left until it is over: at beat -3.97 four are left, at -2.99
    // three. Comparing with the last count gives one sound per beat.
    const int beatsLeft = std::max(static_cast<int>(std::ceil(-beat)), 0);
    if (beatsLeft < introBeatsLeft_) {
        intro->Count(introBeatsLeft_ = beatsLeft);
        PlaySfx(INGAME_SFX::TOUCH);
    }
    if (introSec_ >= 0) return GameFireRun();
    // Tick and seconds are negative here. Using floor keeps beat01 within 0..1 for them: beat
    // -3.25 gives 0.75.
    AdvanceSession({.isPlaying = !IsPaused,
                    .tick = introSec_ * tempo.tickPerSec,
                    .sec = introSec_,
                    .beat01 = static_cast<float>(beat - std::floor(beat))});
}

// Checks that a session is loaded but not the state, so calibration can call it again from
// Stopped.
void IngameView::GameFireRun() {
    if (!IsLoaded()) return;
    Play(TestPlayTime);
    state_ = STATE::Running;
    keyNames->isPlaying = true;
    if (!Flags().IsCustomMode) renderer->PlayHighQualityAnim();
    // A pause popup opened during the count-in must also hold the chart that has just been
    // started.
    if (PopupPause.IsActive()) Pause();
    else if (IsSuspended) Flags().IsCustomMode ? Pause() : OpenPausePopup();
    UpdateGame();
}

void IngameView::Play(float startSec) {
    auto& sequencer = *datas_.LoadedSequencer;
    if (startSec > 0) {
        sequencer.SetSec(startSec);
        session_->Seek(PlayClock::From(sequencer, false, 0));
    }
    if (!hasVideo_) return void(sequencer.Play());
    videoPlayer->onStarted = [this] {  // the chart waits for the video to start
        renderer->SetVideo(videoPlayer->texture());
        // If the game was paused before the video started, the sequencer stays still here.
        if (!IsPaused) datas_.LoadedSequencer->Play();
    };
    videoPlayer->Play();
}

void IngameView::UpdateGame() {
    auto& sequencer = *datas_.LoadedSequencer;
    // Read before the update, so the final step still reaches the session as playing even though
    // Stop has run by then.
    const bool isPlaying = sequencer.IsPlaying();
    const double updateStartTime = PlatformClock::now();
    const bool isOver = isPlaying && sequencer.Update() < 1;
    sequencerUpdateTime_ = PlatformClock::now();
    // The sequencer's time belongs to some moment between the two clock readings. If they are 0.4
    // ms apart, the later one is close enough; at 3 ms the pair is marked as inexact.
    isUpdateTimeExact_ = sequencerUpdateTime_ - updateStartTime < kMaxClockGap;
    if (isOver) Stop();
    if (isOver && IsMoviePlayer()) return OnEnd();
    const auto clock = PlayClock::From(sequencer, isPlaying, static_cast<float>(Clock::delta));
    AdvanceSession(clock);
    music_->UpdateAudioSync(clock.sec);
    if (isOver && !Flags().IsCustomMode) OnEnd();  // after AdvanceSession, which may still judge notes
}

void IngameView::AdvanceSession(const PlayClock& clock) {
    session_->Update(clock, autoPlayer_ ? autoPlayer_->Play(clock) : CollectTouches());
    renderer->EndRender(*session_, clock);
}

// The returned span points into touches_ and is valid until the next call. Times become ages: a
// touch from 40 ms ago gets 0.04.
std::span<const PlayTouch> IngameView::CollectTouches() {
    touches_.clear();
    const int64_t nowMs = Clock::monotonicTime();
    for (auto& touch : host::Input::now.touches) {
        const host::Vec2 pos = host::Canvas::Get().ToUnits(touch.position);
        touches_.push_back({touch.fingerId,
                            static_cast<TouchPhase>(touch.phase),
                            {pos.x, pos.y},
                            static_cast<float>(nowMs - touch.time) / 1000});
    }
    return touches_;
}

void IngameView::Stop() {
    if (!IsLoaded()) return;
    state_ = STATE::Stopped;
    music_->Stop();
    datas_.LoadedSequencer->Stop();
    if (hasVideo_ && videoPlayer) videoPlayer->Stop();
}

// Takes the same way out as a finished song, but closes popups first so that none covers the clear
// effect.
void IngameView::ForceStageClear(int clearStarCount) {
    if (state_ != STATE::Running) return;
    session_->ForceStageClear(clearStarCount);
    ClosePopups();
    Stop();
    OnEnd();
}

void IngameView::OnEnd() {
    // A concert recording has no clear effect and goes straight to the fade.
    if (IsMoviePlayer()) return OnClose();
    renderer->SetVideo(nullptr);
    renderer->RenderClearEffect(session_->State());
    PlaySfx(INGAME_SFX::CLEAR);
    Wait::Active(3, true, [close = MakeCallback(&IngameView::OnClose)](const Wait::Data&) { close(); });
    DoEvent(EVENT::Over);
}

void IngameView::OnClose() {
    state_ = STATE::Ending;
    Fade::Out(kBlack, 0.5f, MakeCallback(&IngameView::SendClear), kFadeDepth);
}

std::function<void()> IngameView::MakeCallback(void (IngameView::*method)()) {
    // The fade, popup or timer holding the callback may outlast this screen, so it keeps a Ref and
    // checks it when called.
    return [self = Ref(this), method] {
        if (self && self->IsLoaded()) (self->*method)();
    };
}

}
