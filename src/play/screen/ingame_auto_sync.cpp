/*
 * Runs touch calibration as a state machine on top of the play screen. A touch starts the chart
 * through StartAttempt. Update then polls the play screen, lets the markers follow the chart's
 * notes until it stops, slides them to the line, and turns their deviations into one offset. The
 * player can replay with that offset applied, measure again, or accept it, which stores it and
 * leaves the screen. The second playthrough is a trial: it passes through the same following and
 * sliding but does not measure again.
 */
#include "play/screen/ingame_auto_sync.h"

#include "basic/locale_control.h"
#include "play/loading/game_control.h"
#include "play/rules/calibration.h"
#include "play/screen/game_options.h"
#include "play/screen/ingame_view.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/scene/touch_lock.h"
#include "shell/text_format.h"

namespace velmorine {

using host::Clock, host::Clips;

// Truncates to two decimals, tolerating rounding errors of float. Converting to an integer avoids -0.
static float TruncateToHundredths(float sec) {
    // The nudge of 0.001 points away from zero, so a product that lands on 28.9999 becomes 29.0009
    // and gives 0.29 instead of 0.28. An input of -0.004 becomes -0.401, which truncates to the
    // integer 0 and is displayed with a plus sign.
    return static_cast<int>(sec * 100 + std::copysign(0.001f, sec)) / 100.f;
}

// An active Stop or a leftover DeltaSec would carry over into the next attempt: the first blocks
// FollowNote, the second would be counted by CalcTotalSync.
void SyncNote::Clear(float startY) {
    object().box.pos.y = startY;
    mark.SetActive(false), Stop.SetActive(false), Check.SetActive(false);
    DeltaSec.reset();
    HideTiming();
}

void SyncNote::HideTiming() {
    // The exchange clears the flag as it reads it, so repeated calls don't replay the clip.
    if (std::exchange(isTimingShown_, false)) object().Get<Clips>()->Play("disappear");
}

// Shows the note once it has covered seven eighths of its path, and moves it down until it is judged.
void SyncNote::FollowNote(const Note& note, const IngameView& view, float startY, float centerY) {
    constexpr float firstVisiblePos = 0.875f;
    // An active Stop means the note is already judged. Returning here freezes the marker where it
    // was judged and keeps Judge from running twice in an attempt.
    if (Stop.IsActive() || note.PosCali01 <= firstVisiblePos) return;
    // Rescales the last eighth of the path to 0..1: a position of 0.9375 gives 0.5, halfway
    // between startY and centerY. Positions above 1 carry the marker past the line.
    const float progress = (note.PosCali01 - firstVisiblePos) / (1 - firstVisiblePos);
    mark.SetActive(true);
    object().box.pos.y = startY + (centerY - startY) * progress;
    if (note.Judge != JUDGEMENT::None) Judge(note, view);
}

void SyncNote::Judge(const Note& note, const IngameView& view) {
    mark.SetActive(false), Stop.SetActive(true);
    DeltaSec = TouchDeviation(view.Context(), note);
    // Without a deviation the marker still stops, but it shows no timing and CalcTotalSync leaves
    // it out.
    if (!DeltaSec) return;
    Timing->text = fmt::format("{:+.2f}", TruncateToHundredths(*DeltaSec));
    isTimingShown_ = true;
    object().Get<Clips>()->Play("appear");
}

bool SyncNote::SlideTowards(float centerY) {
    if (Check.IsActive()) return true;
    float& y = object().box.pos.y;
    constexpr float unitsPerFrame = 0.5f;
    // The clamp makes the marker land exactly on centerY, so the equality test below is reliable.
    // A marker 10 units away, above or below, needs 20 calls.
    y = y < centerY ? std::min(y + unitsPerFrame, centerY) : std::max(y - unitsPerFrame, centerY);
    if (y == centerY) Check.SetActive(true), Stop.SetActive(false);
    return y == centerY;
}

void IngameAutoSync::OnStarted() {
    // The flag is static and outlives this component. A value left from an earlier calibration
    // would let Leave skip its wait.
    IngameView::IsTutorialNext = false;
    view_ = object().GetInParents<IngameView>();
    SetState(STATE::Step1_CheckYourRhythm);
}

// A step without a page, such as 0, 2 or 6, hides everything, which clears the view for playing or
// leaving.
void IngameAutoSync::SetStep(int step) {
    Step1.SetActive(step == 1), Step3.SetActive(step == 3 || step == 7);
    ChangeSyncAgainPopupVisible(step == 8);
}

void IngameAutoSync::ChangeSyncAgainPopupVisible(bool visible) {
    // The choice depends on totalSyncSec_, so the result must be computed before step 8 is shown.
    if (visible) return (totalSyncSec_ ? Step8 : Failed).SetActive(true);
    // Checks both popups because totalSyncSec_ can't tell which one is open: OnSyncAgainRetry has
    // already emptied it by now.
    for (const UICache* popup : {&Step8, &Failed})
        if (popup->IsActive()) Start(ClosePopup(popup->gameObject));
}

// Plays the popup's opening clip backwards, then hides the popup.
host::Routine IngameAutoSync::ClosePopup(Ref<host::SceneObject> popup) {
    // Lives in the coroutine's frame, so the lock is held until the popup is hidden.
    const TouchLock lock;
    const Ref clips = popup->Get<Clips>();
    clips->Play(clips->startClipName, -1);
    // The popup can be destroyed during the wait, hence the checks of both references.
    co_await host::Until([clips] { return !clips || !clips->isPlaying(); });
    if (popup) popup->SetActive(false);
}

// Applies what belongs to entering a state. The two playing states are entered through
// StartAttempt instead, which also restarts the chart.
void IngameAutoSync::SetState(STATE state) {
    state_ = state;
    if (state == STATE::Step1_CheckYourRhythm) {
        SetStep(1);
        for (SyncNote* syncNote : SyncNotes) syncNote->Clear(SyncStart);
    } else if (state == STATE::Step3_Wait || state == STATE::Step7_SyncWait) {
        SetStep(state == STATE::Step3_Wait ? 3 : 7);
        for (SyncNote* syncNote : SyncNotes) syncNote->HideTiming();
    } else if (state == STATE::Step3_WaitFinally) {
        waitStartTime_ = Clock::now;
    } else if (state == STATE::Step8_Great) {
        SetStep(8);
        const float totalSec = TruncateToHundredths(totalSyncSec_.value_or(0));
        // The sign is chosen after truncation and the number is printed without its own: -0.126
        // gives "- " and 0.12, while -0.004 gives "+ " and 0.
        TotalSync->text = (totalSec < 0 ? "- " : "+ ") +
                          FormatText(LocaleControl::GetString(GameOptions::secondsTextId), {std::abs(totalSec)});
        const bool isTutorial = view_->Session().Setup().flags.IsTutorialPlay;
        // Retries can reach this state again; the exchange limits the event to one per component.
        // Outside the tutorial the flag stays untouched.
        if (isTutorial && std::exchange(isLeagueEventPending_, false))
            view_->DoEvent(IngameView::EVENT::DeprecatedInterface_SendLeague);
    }
}

void IngameAutoSync::Update() {
    if (!view_ || !view_->IsLoaded()) return;
    const bool isReady = view_->State() == IngameView::STATE::ReadyToStart;
    switch (state_) {
        case STATE::Step1_CheckYourRhythm:
            if (isReady) SetState(STATE::Step1_CheckYourRhythmReady);
            break;
        case STATE::Step2_DefaultPlay:
        case STATE::Step6_SyncPlay: FollowNotes(); break;
        case STATE::Step3_Wait:
        case STATE::Step7_SyncWait: SlideNotes(); break;
        case STATE::Step3_WaitFinally:
            if (constexpr double waitSec = 0.25; Clock::now < waitStartTime_ + waitSec) break;
            CalcTotalSync();
            SetState(STATE::Step8_Great);
            break;
        default: break;
    }
}

// Pairs the markers with the chart's playable notes in order, skipping the middles of long notes.
// Notes beyond the last marker are ignored.
void IngameAutoSync::FollowNotes() {
    size_t nextSyncNoteIndex = 0;
    for (auto& note : view_->Session().Notes()) {
        if (!note.IsPlayNote || note.IsLongMiddle() || nextSyncNoteIndex == SyncNotes.size()) continue;
        SyncNote& syncNote = *SyncNotes[nextSyncNoteIndex++];
        const bool hadTiming = syncNote.HasTiming();
        syncNote.FollowNote(note, *view_, SyncStart, SyncCenter);
        // When a marker has just got its timing, the others hide theirs, so the newest reading
        // stands alone.
        if (!hadTiming && syncNote.HasTiming())
            for (SyncNote* otherSyncNote : SyncNotes)
                if (otherSyncNote != &syncNote) otherSyncNote->HideTiming();
    }
    // Checked after the loop, so that notes judged in the chart's last update reach their markers
    // before Reset prepares the session for another attempt.
    if (view_->State() != IngameView::STATE::Stopped) return;
    view_->Reset();
    SetState(state_ == STATE::Step2_DefaultPlay ? STATE::Step3_Wait : STATE::Step7_SyncWait);
}

void IngameAutoSync::SlideNotes() {
    bool isDone = true;
    // Unlike &&, the &= calls SlideTowards on every marker, so they all move in the same frame
    // instead of one after another.
    for (SyncNote* syncNote : SyncNotes) isDone &= syncNote->SlideTowards(SyncCenter);
    // After the replay, Step3_WaitFinally is skipped and with it CalcTotalSync, so the offset from
    // the first playthrough stands.
    if (isDone) SetState(state_ == STATE::Step3_Wait ? STATE::Step3_WaitFinally : STATE::Step8_Great);
}

void IngameAutoSync::CalcTotalSync() {
    std::vector<float> deviations;
    for (SyncNote* syncNote : SyncNotes)
        if (syncNote->DeltaSec) deviations.push_back(*syncNote->DeltaSec);
    totalSyncSec_ = CalibrationOffset(deviations);
}

// Uses `calibration` for this attempt only. The player's setting changes when they accept the result.
void IngameAutoSync::StartAttempt(STATE state, float calibration) {
    for (SyncNote* syncNote : SyncNotes) syncNote->Clear(SyncStart);
    // The offset has to be in place before GameFireRun, which already runs the first update of the
    // chart.
    view_->ResyncNotes(calibration);
    SetStep(state == STATE::Step2_DefaultPlay ? 2 : 6);
    state_ = state;
    view_->GameFireRun();
}

void IngameAutoSync::OnTouchToStart() {
    // Ignores touches before the play screen is ready, and repeated ones, since StartAttempt moves
    // on to another state.
    if (state_ != STATE::Step1_CheckYourRhythmReady) return;
    view_->PlaySfxAndGetId(INGAME_SFX::SELECT);
    StartAttempt(STATE::Step2_DefaultPlay, 0);
}

void IngameAutoSync::OnReplayAndSyncApply() {
    view_->PlaySfxAndGetId(INGAME_SFX::SELECT);
    StartAttempt(STATE::Step6_SyncPlay, totalSyncSec_.value_or(0));
}

void IngameAutoSync::OnSyncAgainRetry() {
    view_->PlaySfxAndGetId(INGAME_SFX::CANCEL);
    totalSyncSec_.reset();
    StartAttempt(STATE::Step2_DefaultPlay, 0);
}

void IngameAutoSync::OnSyncAgainOk() {
    // Without a result the stored calibration stays as it was.
    if (totalSyncSec_) GameControl::Calibration = *totalSyncSec_;
    SetStep(0);
    view_->PlaySfxAndGetId(INGAME_SFX::SELECT);
    Start(Leave());
}

host::Routine IngameAutoSync::Leave() {
    constexpr float fadeSec = 0.6f, fadeDepth = -150;
    Answer<bool> fadedOut;
    Fade::Out({0, 0, 0, 1}, fadeSec, [setDone = fadedOut.MakeCallback()] { setDone(true); }, fadeDepth);
    co_await fadedOut;
    // In the tutorial the screen stays black until IsTutorialNext is set elsewhere. The loading
    // indicator is kept for the length of this block.
    if (view_->Session().Setup().flags.IsTutorialPlay && !IngameView::IsTutorialNext) {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await host::Until([] { return IngameView::IsTutorialNext; });
    }
    view_->DoEvent(IngameView::EVENT::DeprecatedInterface_ClearTutorial);
}

}
