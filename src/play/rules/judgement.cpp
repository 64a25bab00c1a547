/*
 * Turns touches into judgements. UpdateNoteJudgement checks whether the touch on a note's lane
 * counts, rates its timing, and lets the state of the long note override that rate. A hit marks
 * its lane in TouchTrackJudgement, and a marked lane judges no further note. Hits and misses both
 * end in SetJudgement, which stores the result in the note, counts it and updates the long note
 * for the notes that follow.
 */
#include "play/rules/judgement.h"

#include "native/chart/seq_context.h"
#include "play/rules/play_session.h"

#include <cmath>

namespace velmorine {

static constexpr float kGoodOnlyRate = 0.1f;  // timing rate of notes whose long note wasn't held throughout

float GetRate(float touchSec, float noteSec, float frontSec, float rearSec) {
    // An early touch is measured against the front window, a late one against the rear. A touch
    // 0.05 s early in a window of 0.15 s gets 1 - 0.05 / 0.15 = 0.67, which is Perfect.
    return 1 - std::abs(touchSec - noteSec) / (touchSec < noteSec ? frontSec : rearSec);
}

JUDGEMENT CheckJudgementByTiming(float rate) {
    return rate >= RATE_JUDGEMENTS[2]   ? JUDGEMENT::SuperPerfect
           : rate >= RATE_JUDGEMENTS[1] ? JUDGEMENT::Perfect
           : rate >= RATE_JUDGEMENTS[0] ? JUDGEMENT::Good
                                        : JUDGEMENT::None;
}

bool PlaySession::UpdateNoteJudgement(Note& note) {
    auto& track = TouchTrackInfo[note.ChannelId];
    auto* longNote = note.LongInfo;
    const bool isPressed = track.State == TRACK_STATE::UseBegan, isLifted = track.State == TRACK_STATE::End;
    const float touchSec = GetTouchSec(note);
    bool canJudge = isPressed;
    if (note.IsLongStart()) {
        canJudge |= track.State == TRACK_STATE::UseMoved;
    } else if (note.IsLongMiddle()) {
        constexpr float earlyEndSec = 0.75f * SEC_JUDGEMENT_FRONT_LONGEND;
        // Once the long note is marked as released, a lift counts only on its last note and at
        // most 0.75 * 0.15 = 0.1125 s before that is due.
        const bool isEarlyEnd = isLifted && note.IsLongEnd() && note.SecCali - touchSec <= earlyEndSec;
        canJudge = IsHeld(track.State) || (longNote->IsReleased ? isEarlyEnd : track.State == TRACK_STATE::Lost);
        canJudge &= !longNote->IsMiss;
    }
    if (!canJudge || TouchTrackJudgement[note.ChannelId]) return false;

    float rate = !note.IsLongMiddle() ? GetRate(touchSec, note.SecCali)
                 : note.IsLongEnd()   ? GetRateLongEnd(touchSec, note.SecCali)
                                      : GetRateLong(touchSec, note.SecCali);
    const Note* previousNote = note.LongPrev;
    bool isLimitedToGood = false;
    if (rate > 0 && (note.IsLongMiddle() || note.IsLongSlide)) {
        if (isLifted) {
            // isLimitedToGood stays false here, so a lift lowers the rate to 0.1, but a middle
            // note can still keep the previous judgement below.
            longNote->IsReleased = longNote->IsReleasedEvenOnce = true;
            rate = kGoodOnlyRate;
        } else {
            isLimitedToGood = longNote->IsMissEvenOnce || longNote->IsReleasedEvenOnce;
            // Unless limited to Good, a held middle note takes over the previous rate, so a start
            // rated 0.67 passes 0.67 down the chain. An unjudged note has rate 0, which keeps the
            // next one from being judged before it.
            if (isLimitedToGood) rate = kGoodOnlyRate;
            else if (previousNote) rate = previousNote->JudgeRate;
            longNote->IsReleased = false;
        }
    }
    auto judgement = rate <= 0 ? JUDGEMENT::None : isLimitedToGood ? JUDGEMENT::Good : CheckJudgementByTiming(rate);
    if (judgement == JUDGEMENT::None) return false;

    // `Touch` is null once the finger has left the lane or been lifted.
    if (longNote && track.Touch) longNote->TouchSerial = track.Touch->Serial;
    TouchTrackJudgement[note.ChannelId] = true;
    if (note.IsLongMiddle() && previousNote) {  // a long note keeps its first judgement unless released too early
        if (!isLimitedToGood && previousNote->Judge != JUDGEMENT::None) judgement = previousNote->Judge;
        else if (judgement != JUDGEMENT::Good) judgement = JUDGEMENT::Good, rate = kGoodOnlyRate;
    }
    SetJudgement(note, rate, judgement, context_.SecToTick(touchSec));
    return true;
}

// Returns the combo steps that a held long note has earned in this frame, or -1 if no lane is held.
int PlaySession::UpdateLongTouch(LongNoteInfo& longNote) const {
    bool isAnyLaneHeld = false;
    for (auto& touch : Touches)
        isAnyLaneHeld |= touch.ChannelId() != -1 && IsHeld(TouchTrackInfo[touch.ChannelId()].State);
    if (!isAnyLaneHeld) return -1;
    longNote.ComboDuration += deltaSec_ / secPerComboStep_;
    // The duration is counted in combo steps. With 0.7 carried over and 0.5 added, 1.2 returns 1
    // step and keeps 0.2 for the next frame.
    if (longNote.ComboDuration <= 1) return 0;
    const float comboSteps = std::floor(longNote.ComboDuration);
    longNote.ComboDuration -= comboSteps;
    return static_cast<int>(comboSteps);
}

void PlaySession::OnMiss(Note& note, bool showsEffects) {
    // Must be read before SetJudgement, which sets IsMiss. Otherwise the first miss of a long note
    // would look like a repeated one and show no judgement.
    const bool isFirstMiss = !note.LongInfo || !note.LongInfo->IsMiss;
    SetJudgement(note, 0, JUDGEMENT::Miss, static_cast<int>(clock_.tick));
    state_.ComboCount = 0;
    if (!showsEffects) return;
    view_.HideNoteGuide(note);
    if (!isFirstMiss) return;
    if (flags_.EnableRaveAndGauge) CalcLifeAndFeverState(JUDGEMENT::Miss);
    if (flags_.EnableMiss && flags_.EnableJudgement) view_.RenderJudgement(note, 0, true);
    if (flags_.EnableMiss) view_.PlayMissShake();
    if (flags_.EnableRaveAndGauge) RenderGauge();
}

void PlaySession::SetJudgement(const Note& judgedNote, float rate, JUDGEMENT judgement, int tick, bool isForcedMiss) {
    Note& note = notes_[judgedNote.Id];
    if (note.IsPlayNote && note.Judge == JUDGEMENT::None && judgement != JUDGEMENT::None)
        ++state_.JudgementCount[static_cast<int>(judgement)];
    note.JudgeRate = rate, note.JudgeTick = tick, note.Judge = judgement;
    note.IsFirst = false;
    auto* longNote = note.LongInfo;
    // The loop below calls this method for the unjudged notes of the chain after setting IsMiss,
    // so those calls return here. That ends the recursion and leaves Current on the note missed
    // first.
    if (!longNote || isForcedMiss || (judgement == JUDGEMENT::Miss && longNote->IsMiss)) return;
    if (judgement == JUDGEMENT::Miss) {  // a miss also fails the rest of the long note
        longNote->IsMiss = longNote->IsMissEvenOnce = true;
        longNote->TouchSerial = 0;
        for (Note* otherNote = longNote->Start; otherNote; otherNote = otherNote->LongNext) {
            if (otherNote->Judge != JUDGEMENT::None) continue;
            SetJudgement(*otherNote, 0, JUDGEMENT::Miss, tick);
            if (otherNote->IsView) view_.HideNoteGuide(*otherNote);
        }
    }
    longNote->Current = &note;
}

}
