#include "play/rules/judgement.h"

#include "native/chart/seq_context.h"
#include "play/rules/play_session.h"

#include <cmath>

namespace velmorine {

static constexpr float kGoodAtBest = 0.1f;  // the rate of hits that can't earn more than a Good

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
    auto* info = note.LongInfo;
    const bool isPressed = lane.State == TRACK_STATE::UseBegan, isLifted = lane.State == TRACK_STATE::End;
    const float sec = SecOfTouch(note);
    bool isOpen = isPressed;
    if (note.IsLongStart()) {
        isOpen |= lane.State == TRACK_STATE::UseMoved;
    } else if (note.IsLongMiddle()) {
        const bool isEarlyEnd =
            isLifted && note.IsLongEnd() && note.SecCali - sec <= 0.75f * SEC_JUDGEMENT_FRONT_LONGEND;
        isOpen = IsHeld(lane.State) || (info->IsReleased ? isEarlyEnd : lane.State == TRACK_STATE::Lost);
        isOpen &= !info->IsMiss;
    }
    if (!isOpen || TouchTrackJudgement[note.ChannelId]) return false;

    float rate = !note.IsLongMiddle() ? GetRate(sec, note.SecCali)
                 : note.IsLongEnd()   ? GetRateLongEnd(sec, note.SecCali)
                                      : GetRateLong(sec, note.SecCali);
    const Note* prev = note.LongPrev;
    bool isForced = false;
    if (rate > 0 && (note.IsLongMiddle() || note.IsLongSlide)) {
        if (isLifted) {
            info->IsReleased = info->IsReleasedEvenOnce = true;
            rate = kGoodAtBest;
        } else {
            isForced = info->IsMissEvenOnce || info->IsReleasedEvenOnce;
            if (isForced) rate = kGoodAtBest;
            else if (prev) rate = prev->JudgeRate;
            info->IsReleased = false;
        }
    }
    auto judge = rate <= 0 ? JUDGEMENT::None : isForced ? JUDGEMENT::Good : CheckJudgementByTiming(rate);
    if (judge == JUDGEMENT::None) return false;

    if (info && lane.Touch) info->TouchSerial = lane.Touch->Serial;  // `Touch` is null if the finger has left the lane
    TouchTrackJudgement[note.ChannelId] = true;
    if (note.IsLongMiddle() && prev) {  // a long note keeps the judgement of its start
        if (!isForced && prev->Judge != JUDGEMENT::None) judge = prev->Judge;
        else if (judge != JUDGEMENT::Good) judge = JUDGEMENT::Good, rate = kGoodAtBest;
    }
    SetJudgement(note, rate, judge, context_.SecToTick(sec));
    return true;
}

// Returns the combo steps that a held long note has earned in this frame, or -1 if no finger is on a lane.
int PlaySession::UpdateLongTouch(LongNoteInfo& info) const {
    bool isHeld = false;
    for (auto& touch : Touches) isHeld |= touch.ChannelId() != -1 && IsHeld(TouchTrackInfo[touch.ChannelId()].State);
    if (!isHeld) return -1;
    info.ComboDuration += deltaSec_ / comboDivision_;
    if (info.ComboDuration <= 1) return 0;
    const float steps = std::floor(info.ComboDuration);
    info.ComboDuration -= steps;
    return static_cast<int>(steps);
}

void PlaySession::OnMiss(Note& note, bool isEffect) {
    const bool isNew = !note.LongInfo || !note.LongInfo->IsMiss;
    SetJudgement(note, 0, JUDGEMENT::Miss, static_cast<int>(clock_.tick));
    state_.ComboCount = 0;
    if (!isEffect) return;
    view_.HideNoteGuide(note);
    if (!isNew) return;
    if (is_.EnableRaveAndGauge) CalcLifeAndFeverState(JUDGEMENT::Miss);
    if (is_.EnableMiss && is_.EnableJudgement) view_.RenderJudgement(note, 0, true);
    if (is_.EnableMiss) view_.PlayMissShake();
    if (is_.EnableRaveAndGauge) RenderGauge();
}

void PlaySession::SetJudgement(const Note& judged, float rate, JUDGEMENT judge, int tick, bool isForcedMiss) {
    Note& note = notes_[judged.Id];
    if (note.IsPlayNote && note.Judge == JUDGEMENT::None && judge != JUDGEMENT::None)
        ++state_.JudgementCount[static_cast<int>(judge)];
    note.JudgeRate = rate, note.JudgeTick = tick, note.Judge = judge;
    note.IsFirst = false;
    auto* info = note.LongInfo;
    if (!info || isForcedMiss || (judge == JUDGEMENT::Miss && info->IsMiss)) return;
    if (judge == JUDGEMENT::Miss) {  // a miss also fails the rest of the long note
        info->IsMiss = info->IsMissEvenOnce = true;
        info->TouchSerial = 0;
        for (Note* other = info->Start; other; other = other->LongNext) {
            if (other->Judge != JUDGEMENT::None) continue;
            SetJudgement(*other, 0, JUDGEMENT::Miss, tick);
            if (other->IsView) view_.HideNoteGuide(*other);
        }
    }
    info->Current = &note;
}

}
