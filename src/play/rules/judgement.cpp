#include "play/rules/judgement.h"

#include "native/chart/seq_context.h"
#include "play/rules/play_session.h"

#include <cmath>

namespace velmorine {

static constexpr float kGoodOnlyRate = 0.1f;  // rate given to notes of a long note that wasn't held throughout

float GetRate(float sec, float noteSec, float frontSec, float rearSec) {
    return 1 - std::abs(sec - noteSec) / (sec < noteSec ? frontSec : rearSec);
}

JUDGEMENT CheckJudgementByTiming(float rate) {
    return rate >= RATE_JUDGEMENTS[2]   ? JUDGEMENT::SuperPerfect
           : rate >= RATE_JUDGEMENTS[1] ? JUDGEMENT::Perfect
           : rate >= RATE_JUDGEMENTS[0] ? JUDGEMENT::Good
                                        : JUDGEMENT::None;
}

bool PlaySession::UpdateNoteJudgement(Note& note) {
    auto& lane = TouchTrackInfo[note.ChannelId];
    auto* longNote = note.LongInfo;
    const bool isPressed = lane.State == TRACK_STATE::UseBegan, isLifted = lane.State == TRACK_STATE::End;
    const float touchSec = SecOfTouch(note);
    bool canJudge = isPressed;
    if (note.IsLongStart()) {
        canJudge |= lane.State == TRACK_STATE::UseMoved;
    } else if (note.IsLongMiddle()) {
        constexpr float earlyEndSec = 0.75f * SEC_JUDGEMENT_FRONT_LONGEND;
        const bool isEarlyEnd = isLifted && note.IsLongEnd() && note.SecCali - touchSec <= earlyEndSec;
        canJudge = IsHeld(lane.State) || (longNote->IsReleased ? isEarlyEnd : lane.State == TRACK_STATE::Lost);
        canJudge &= !longNote->IsMiss;
    }
    if (!canJudge || TouchTrackJudgement[note.ChannelId]) return false;

    float rate = !note.IsLongMiddle() ? GetRate(touchSec, note.SecCali)
                 : note.IsLongEnd()   ? GetRateLongEnd(touchSec, note.SecCali)
                                      : GetRateLong(touchSec, note.SecCali);
    const Note* prev = note.LongPrev;
    bool isGoodOnly = false;
    if (rate > 0 && (note.IsLongMiddle() || note.IsLongSlide)) {
        if (isLifted) {
            longNote->IsReleased = longNote->IsReleasedEvenOnce = true;
            rate = kGoodOnlyRate;
        } else {
            isGoodOnly = longNote->IsMissEvenOnce || longNote->IsReleasedEvenOnce;
            if (isGoodOnly) rate = kGoodOnlyRate;
            else if (prev) rate = prev->JudgeRate;
            longNote->IsReleased = false;
        }
    }
    auto judge = rate <= 0 ? JUDGEMENT::None : isGoodOnly ? JUDGEMENT::Good : CheckJudgementByTiming(rate);
    if (judge == JUDGEMENT::None) return false;

    // `Touch` is null if the finger has left the lane.
    if (longNote && lane.Touch) longNote->TouchSerial = lane.Touch->Serial;
    TouchTrackJudgement[note.ChannelId] = true;
    if (note.IsLongMiddle() && prev) {  // a long note keeps the judgement of its start until it is released
        if (!isGoodOnly && prev->Judge != JUDGEMENT::None) judge = prev->Judge;
        else if (judge != JUDGEMENT::Good) judge = JUDGEMENT::Good, rate = kGoodOnlyRate;
    }
    SetJudgement(note, rate, judge, context_.SecToTick(touchSec));
    return true;
}

// Returns the combo steps that a held long note has earned in this frame, or -1 if no finger is on a lane.
int PlaySession::UpdateLongTouch(LongNoteInfo& longNote) const {
    bool isAnyHeld = false;
    for (auto& touch : Touches) isAnyHeld |= touch.ChannelId() != -1 && IsHeld(TouchTrackInfo[touch.ChannelId()].State);
    if (!isAnyHeld) return -1;
    longNote.ComboDuration += deltaSec_ / comboDivision_;
    if (longNote.ComboDuration <= 1) return 0;
    const float steps = std::floor(longNote.ComboDuration);
    longNote.ComboDuration -= steps;
    return static_cast<int>(steps);
}

void PlaySession::OnMiss(Note& note, bool showsEffects) {
    const bool isFirstMiss = !note.LongInfo || !note.LongInfo->IsMiss;
    SetJudgement(note, 0, JUDGEMENT::Miss, static_cast<int>(clock_.tick));
    state_.ComboCount = 0;
    if (!showsEffects) return;
    view_.HideNoteGuide(note);
    if (!isFirstMiss) return;
    if (switches_.EnableRaveAndGauge) CalcLifeAndFeverState(JUDGEMENT::Miss);
    if (switches_.EnableMiss && switches_.EnableJudgement) view_.RenderJudgement(note, 0, true);
    if (switches_.EnableMiss) view_.PlayMissShake();
    if (switches_.EnableRaveAndGauge) RenderGauge();
}

void PlaySession::SetJudgement(const Note& judged, float rate, JUDGEMENT judge, int tick, bool isForcedMiss) {
    Note& note = notes_[judged.Id];
    if (note.IsPlayNote && note.Judge == JUDGEMENT::None && judge != JUDGEMENT::None)
        ++state_.JudgementCount[static_cast<int>(judge)];
    note.JudgeRate = rate, note.JudgeTick = tick, note.Judge = judge;
    note.IsFirst = false;
    auto* longNote = note.LongInfo;
    if (!longNote || isForcedMiss || (judge == JUDGEMENT::Miss && longNote->IsMiss)) return;
    if (judge == JUDGEMENT::Miss) {  // a miss also fails the rest of the long note
        longNote->IsMiss = longNote->IsMissEvenOnce = true;
        longNote->TouchSerial = 0;
        for (Note* other = longNote->Start; other; other = other->LongNext) {
            if (other->Judge != JUDGEMENT::None) continue;
            SetJudgement(*other, 0, JUDGEMENT::Miss, tick);
            if (other->IsView) view_.HideNoteGuide(*other);
        }
    }
    longNote->Current = &note;
}

}
