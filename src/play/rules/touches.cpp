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

void PlaySession::MakeIngameTouches(std::span<const PlayTouch> touches) {
    const int count = Touches.Count();
    for (auto& touch : Touches) touch.EraseMask = true;
    for (auto& report : touches) {
        IngameTouch* touch = nullptr;
        for (int i = 0; i < count && report.phase != TouchPhase::Began; ++i)
            if (Touches[i].Id == report.finger && Touches[i].IsDown()) touch = &Touches[i];
        if (touch) {
            touch->Phase = report.phase;
        } else {
            if (Touches.Count() == Touches.Capacity()) continue;
            touch = &Touches.Alloc();
            *touch = {.Id = report.finger, .Serial = ++touchSerial_};
            SetAutoAim(*touch, nullptr);
        }
        touch->Pos = report.pos;
        touch->Age = std::clamp(report.age, 0.f, deltaSec_);
        touch->EraseMask = false;
    }
    for (int i = count - 1; i >= 0; --i) {  // cancels touches that vanished without an end; removes them a frame later
        if (!Touches[i].EraseMask) continue;
        if (Touches[i].IsDown()) Touches[i].Phase = TouchPhase::Canceled;
        else Touches.RemoveAt(i);
    }
}

void PlaySession::UpdateInput(std::span<const PlayTouch> touches) {
    TouchTrackJudgement = {};
    for (auto& lane : TouchTrackInfo) {
        lane.Age = 0;
        if (lane.State == TRACK_STATE::None) continue;
        if (lane.State == TRACK_STATE::Lost || lane.State == TRACK_STATE::End) lane.State = TRACK_STATE::Idle;
        else if (!clock_.isPlaying) lane = {TRACK_STATE::Lost};
    }
    if (!clock_.isPlaying) return ForgetTouches();

    MakeIngameTouches(touches);
    for (auto& touch : Touches) {
        if (touch.AutoAimNote) touch.AutoAimDistance = Distance(touch.AutoAimNote->Pos2d, touch.Pos);
        touch.OldChannelId = touch.ChannelId();
        if (ContainsTrack(touch) || touch.OldChannelId != -1) UpdateInputParse(touch);
    }
    TakeUpLongNotes();
}

// Touches aren't tracked while the chart is paused. Fingers that are still down when it resumes count as new.
void PlaySession::ForgetTouches() {
    if (Touches.Count() == 0) return;
    Touches.Clear();
    for (auto* info : LongNotes) info->TouchSerial = 0;
}

// After a pause, assigns each long note that was held to the finger that touches it again.
void PlaySession::TakeUpLongNotes() {
    for (auto* info : LongNotes) {
        const Note* current = info->Current;
        if (info->TouchSerial || info->IsMiss || !current || !current->LongNext) continue;
        const auto [left, right] = std::minmax(current->ChannelId, current->LongNext->ChannelId);
        for (auto& touch : Touches)
            if (touch.Phase == TouchPhase::Began && touch.ChannelId() >= left && touch.ChannelId() <= right)
                info->TouchSerial = touch.Serial;
    }
}

// Finds the lane of a finger and the note it is aimed at, which may be on the next lane. Returns false if there is
// neither.
bool PlaySession::ContainsTrack(IngameTouch& touch) {
    if (!field_.TouchTrackArea.Contains(touch.Pos)) {
        SetAutoAim(touch, nullptr);
        touch.OriginChannelId = -1;
        return false;
    }
    const bool isFound = touch.IsDown() && Aim(touch);
    const auto& rects = field_.RectsOf(mode_);
    int lane = rects.sides[0].Contains(touch.Pos) ? 0 : rects.sides[1].Contains(touch.Pos) ? kLanes - 1 : -1;
    for (int i = rects.count - 1; i >= 0; --i)
        if (rects.lanes[i].Contains(touch.Pos)) lane = i * rects.stride;
    if (!isFound && lane != touch.OriginChannelId) SetAutoAim(touch, nullptr);
    touch.OriginChannelId = lane;
    return isFound || lane != -1;
}

bool PlaySession::Aim(IngameTouch& touch) const {
    const bool isBegan = touch.Phase == TouchPhase::Began;
    const auto isMeant = [&](const Note& note) {
        if (note.Judge != JUDGEMENT::None || !note.TouchRect2d.Contains(touch.Pos)) return false;
        if (isBegan) return !note.IsLongMiddle();
        const auto* info = note.LongInfo;
        if (!note.IsLongMiddle() || info->IsMiss || !info->Current || info->TouchSerial != touch.Serial) return false;
        return info->Current == &note ||
               (info->Current->LongNext == &note && GetRateLong(clock_.sec, note.SecCali) > 0);
    };
    bool isFound = false;
    for (Note* note : BottomNotes) {
        if (!isMeant(*note)) continue;
        const Note* aim = touch.AutoAimNote;
        if (aim == note || !aim || aim->IsEnd || aim->Judge != JUDGEMENT::None ||
            (isBegan && aim->Pos01 < note->Pos01) || Distance(note->Pos2d, touch.Pos) < touch.AutoAimDistance)
            SetAutoAim(touch, note), isFound = true;
    }
    return isFound;
}

void PlaySession::UpdateInputParse(IngameTouch& touch) {
    const int lane = touch.ChannelId(), old = touch.OldChannelId;
    if (!touch.IsDown()) {
        Leave(lane, touch, TRACK_STATE::End);
        if (old != lane) Leave(old, touch, TRACK_STATE::End);
        return;
    }
    if (touch.Phase == TouchPhase::Began) {
        Press(lane, touch, TRACK_STATE::UseBegan);
    } else {  // sliding in from outside the lanes doesn't press one
        const bool isHeld = (lane != -1 && TouchTrackInfo[lane].State == TRACK_STATE::Use) ||
                            (old != -1 && IsHeld(TouchTrackInfo[old].State));
        if (isHeld) Press(lane, touch, lane == old ? TRACK_STATE::Use : TRACK_STATE::UseMoved);
    }
    if (old != lane) Leave(old, touch, TRACK_STATE::Lost);
}

void PlaySession::Press(int lane, IngameTouch& touch, TRACK_STATE state) {
    if (lane != -1) TouchTrackInfo[lane] = {state, &touch, state == TRACK_STATE::Use ? 0 : touch.Age};
}

void PlaySession::Leave(int lane, IngameTouch& touch, TRACK_STATE state) {
    if (lane == -1 || TouchTrackInfo[lane].State == TRACK_STATE::End) return;
    for (auto& other : Touches)  // another finger may still hold the lane
        if (&other != &touch && other.IsDown() && other.ChannelId() == lane && IsHeld(TouchTrackInfo[lane].State)) {
            TouchTrackInfo[lane].Touch = &other;
            return;
        }
    TouchTrackInfo[lane] = {state, nullptr, touch.Age};
}

IngameTouch* PlaySession::TouchOf(const LongNoteInfo& info) const {
    for (auto& touch : Touches)
        if (touch.Serial == info.TouchSerial) return &touch;
    return nullptr;
}

// Releases the long notes that were held in the last frame if their finger has been lifted.
void PlaySession::ReleaseLongNotes() {
    for (auto* info : {LongL, LongR}) {
        if (!info || !info->TouchSerial) continue;
        if (const auto* touch = TouchOf(*info); touch && touch->IsDown()) continue;
        info->IsReleased = info->IsReleasedEvenOnce = true;
        if (info->Current->LongNext) info->Current = info->Current->LongNext;
    }
}

}
