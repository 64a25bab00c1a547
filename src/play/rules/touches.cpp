#include "play/rules/judgement.h"
#include "play/rules/play_session.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

static float Distance(Point2f a, Point2f b) { return std::hypot(a.x - b.x, a.y - b.y); }

static void SetAutoAim(IngameTouch& touch, Note* note) {
    touch.AutoAimNote = note;
    touch.AutoAimChannelId = note ? note->ChannelId : -1;
    touch.AutoAimDistance = note ? Distance(note->Pos2d, touch.Pos) : 1e9f;
}

void PlaySession::MakeIngameTouches(std::span<const PlayTouch> inputTouches) {
    const int oldTouchCount = Touches.Count();
    for (auto& touch : Touches) touch.EraseMask = true;
    for (auto& inputTouch : inputTouches) {
        IngameTouch* touch = nullptr;
        for (int i = 0; i < oldTouchCount && inputTouch.phase != TouchPhase::Began; ++i)
            if (Touches[i].Id == inputTouch.fingerId && Touches[i].IsDown()) touch = &Touches[i];
        if (touch) {
            touch->Phase = inputTouch.phase;
        } else {
            if (Touches.Count() == Touches.Capacity()) continue;
            touch = &Touches.Alloc();
            *touch = {.Id = inputTouch.fingerId, .Serial = ++touchSerial_};
            SetAutoAim(*touch, nullptr);
        }
        touch->Pos = inputTouch.pos;
        touch->Age = std::clamp(inputTouch.age, 0.f, deltaSec_);
        touch->EraseMask = false;
    }
    // Touches that vanish without ending are cancelled now and removed in the next frame.
    for (int i = oldTouchCount - 1; i >= 0; --i) {
        if (!Touches[i].EraseMask) continue;
        if (Touches[i].IsDown()) Touches[i].Phase = TouchPhase::Canceled;
        else Touches.RemoveAt(i);
    }
}

void PlaySession::UpdateInput(std::span<const PlayTouch> inputTouches) {
    TouchTrackJudgement = {};
    for (auto& track : TouchTrackInfo) {
        track.Age = 0;
        if (track.State == TRACK_STATE::None) continue;
        if (track.State == TRACK_STATE::Lost || track.State == TRACK_STATE::End) track.State = TRACK_STATE::Idle;
        else if (!clock_.isPlaying) track = {TRACK_STATE::Lost};
    }
    if (!clock_.isPlaying) return ClearTouches();

    MakeIngameTouches(inputTouches);
    for (auto& touch : Touches) {
        if (touch.AutoAimNote) touch.AutoAimDistance = Distance(touch.AutoAimNote->Pos2d, touch.Pos);
        touch.OldChannelId = touch.ChannelId();
        if (ContainsTrack(touch) || touch.OldChannelId != -1) UpdateInputParse(touch);
    }
    ResumeLongNotes();
}

// Touches aren't tracked while the chart is paused. Fingers that are still down when it resumes count as new.
void PlaySession::ClearTouches() {
    if (Touches.Count() == 0) return;
    Touches.Clear();
    for (auto* longNote : LongNotes) longNote->TouchSerial = 0;
}

// After a pause, reassigns unfinished long notes to the fingers that touch them again.
void PlaySession::ResumeLongNotes() {
    for (auto* longNote : LongNotes) {
        const Note* currentNote = longNote->Current;
        if (longNote->TouchSerial || longNote->IsMiss || !currentNote || !currentNote->LongNext) continue;
        const auto [leftLane, rightLane] = std::minmax(currentNote->ChannelId, currentNote->LongNext->ChannelId);
        for (auto& touch : Touches)
            if (touch.Phase == TouchPhase::Began && touch.ChannelId() >= leftLane && touch.ChannelId() <= rightLane)
                longNote->TouchSerial = touch.Serial;
    }
}

// Finds the lane of a finger and the note it is aimed at, which may be on another lane. Returns false if there is
// neither.
bool PlaySession::ContainsTrack(IngameTouch& touch) {
    if (!field_.TouchTrackArea.Contains(touch.Pos)) {
        SetAutoAim(touch, nullptr);
        touch.OriginChannelId = -1;
        return false;
    }
    const bool isAimed = touch.IsDown() && TryAimAtNote(touch);
    const auto& layout = field_.LaneLayoutFor(laneMode_);
    int lane = layout.sideRects[0].Contains(touch.Pos)   ? 0
               : layout.sideRects[1].Contains(touch.Pos) ? kLaneCount - 1
                                                         : -1;
    for (int i = layout.count - 1; i >= 0; --i)
        if (layout.laneRects[i].Contains(touch.Pos)) lane = i * layout.stride;
    if (!isAimed && lane != touch.OriginChannelId) SetAutoAim(touch, nullptr);
    touch.OriginChannelId = lane;
    return isAimed || lane != -1;
}

// Whether the touch can be aimed at this note. A new touch can be aimed at tap notes and the start of long notes,
// whereas a finger that stays down can only be aimed at notes of the long note it holds.
bool PlaySession::CanHit(const IngameTouch& touch, const Note& note) const {
    if (note.Judge != JUDGEMENT::None || !note.TouchRect2d.Contains(touch.Pos)) return false;
    if (touch.Phase == TouchPhase::Began) return !note.IsLongMiddle();
    if (!note.IsLongMiddle()) return false;

    const LongNoteInfo& longNote = *note.LongInfo;
    const bool isHeldByTouch = longNote.TouchSerial == touch.Serial;
    if (longNote.IsMiss || !longNote.Current || !isHeldByTouch) return false;
    const bool isCurrent = longNote.Current == &note;
    const bool isNextInReach = longNote.Current->LongNext == &note && GetRateLong(clock_.sec, note.SecCali) > 0;
    return isCurrent || isNextInReach;
}

// Aims the touch at the closest note under the finger. Returns whether it has found one.
bool PlaySession::TryAimAtNote(IngameTouch& touch) const {
    bool isFound = false;
    for (Note* note : BottomNotes) {
        if (!CanHit(touch, *note)) continue;
        const Note* target = touch.AutoAimNote;
        const bool hasTarget = target && !target->IsEnd && target->Judge == JUDGEMENT::None;
        // Never true as long as `BottomNotes` is sorted by time.
        const bool isNoteEarlier = hasTarget && touch.Phase == TouchPhase::Began && target->Pos01 < note->Pos01;
        const bool isCloserToFinger = Distance(note->Pos2d, touch.Pos) < touch.AutoAimDistance;
        if (target == note || !hasTarget || isNoteEarlier || isCloserToFinger) SetAutoAim(touch, note), isFound = true;
    }
    return isFound;
}

void PlaySession::UpdateInputParse(IngameTouch& touch) {
    const int lane = touch.ChannelId(), oldLane = touch.OldChannelId;
    if (!touch.IsDown()) {
        LeaveLane(lane, touch, TRACK_STATE::End);
        if (oldLane != lane) LeaveLane(oldLane, touch, TRACK_STATE::End);
        return;
    }
    if (touch.Phase == TouchPhase::Began) {
        PressLane(lane, touch, TRACK_STATE::UseBegan);
    } else {  // sliding in from outside the lanes doesn't press a free lane
        const bool isHeld = (lane != -1 && TouchTrackInfo[lane].State == TRACK_STATE::Use) ||
                            (oldLane != -1 && IsHeld(TouchTrackInfo[oldLane].State));
        if (isHeld) PressLane(lane, touch, lane == oldLane ? TRACK_STATE::Use : TRACK_STATE::UseMoved);
    }
    if (oldLane != lane) LeaveLane(oldLane, touch, TRACK_STATE::Lost);
}

void PlaySession::PressLane(int lane, IngameTouch& touch, TRACK_STATE state) {
    if (lane != -1) TouchTrackInfo[lane] = {state, &touch, state == TRACK_STATE::Use ? 0 : touch.Age};
}

void PlaySession::LeaveLane(int lane, IngameTouch& touch, TRACK_STATE state) {
    if (lane == -1 || TouchTrackInfo[lane].State == TRACK_STATE::End) return;
    for (auto& otherTouch : Touches)  // another finger may still hold the lane
        if (&otherTouch != &touch && otherTouch.IsDown() && otherTouch.ChannelId() == lane &&
            IsHeld(TouchTrackInfo[lane].State)) {
            TouchTrackInfo[lane].Touch = &otherTouch;
            return;
        }
    TouchTrackInfo[lane] = {state, nullptr, touch.Age};
}

IngameTouch* PlaySession::FindTouch(const LongNoteInfo& longNote) const {
    for (auto& touch : Touches)
        if (touch.Serial == longNote.TouchSerial) return &touch;
    return nullptr;
}

// Releases held long notes whose finger has been lifted since the last frame.
void PlaySession::ReleaseLongNotes() {
    for (auto* longNote : {LongL, LongR}) {
        if (!longNote || !longNote->TouchSerial) continue;
        if (const auto* touch = FindTouch(*longNote); touch && touch->IsDown()) continue;
        longNote->IsReleased = longNote->IsReleasedEvenOnce = true;
        if (longNote->Current->LongNext) longNote->Current = longNote->Current->LongNext;
    }
}

}
