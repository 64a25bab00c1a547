/*
 * Watches the notes of the running song and turns them into touches. Plays() waits until the song
 * runs, then repeatedly lets TouchNotes() update the fingers and sends the complete list of
 * touches, even if it is empty. A finger begins on a note, stays down while a long note lasts, is
 * reported once as ended and is then dropped. An object serves for one song, because the ids of
 * touched notes are never cleared.
 */
#pragma once
#include "app/game_test.h"
#include "play/loading/game_control.h"
#include "play/screen/ingame_view.h"

#include <set>

namespace velmorine {

// Plays a song with one finger per note, touching each note when it visibly reaches the line.
class Musician {
public:
    explicit Musician(GameTest& game) : game_(game) {}

    bool Plays() {  // plays from the loading screen to the result screen
        const auto* view = IngameView::Instance();
        if (!game_.Until(
                [&] { return (view = IngameView::Instance()) && view->State() == IngameView::STATE::Running; }))
            return false;
        for (const double end = host::Clock::realTime + 300; host::Clock::realTime < end;) {
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Result)) return game_.Reaches(SCENE_TYPE::Result);
            view = IngameView::Instance();
            if (view && view->IsLoaded()) TouchNotes(view->Session());
            std::vector<host::Touch> touches;
            for (const Finger& finger : fingers_) touches.push_back(finger.touch);
            game_.player.Touch(std::move(touches));
        }
        return false;
    }

private:
    struct Finger {
        host::Touch touch;
        // Points into the session's notes, so it must not outlive the session.
        const Note* note;
    };
    static host::Vec2 LanePosition(const PlaySession& session, const Note& note) {
        const Point2f fieldPosition = session.Field().Lanes.BottomCenPos[size_t(note.ChannelId)];
        return host::Canvas::Get().ToPixels({fieldPosition.x, fieldPosition.y});
    }
    // Keeps the finger on a long note until its end and moves slightly early to each new lane.
    static void UpdateFinger(const PlaySession& session, Finger& finger) {
        // Ends the touch unless a long note still needs it, so a plain note gets a tap: begun in
        // one pass, ended in the next.
        finger.touch.phase = host::Touch::Ended;
        const auto* info = finger.note->LongInfo;
        if (!info || info->IsMiss || info->Last->Judge != JUDGEMENT::None) return;
        const Note* next = info->Current ? info->Current->LongNext : nullptr;
        const host::Vec2 previousPosition = finger.touch.position;
        // New notes are touched at 1, but at 0.95 the finger already moves to the next lane, while
        // at 0.9 it still waits.
        if (next && next->PosCali01 > 0.92f) finger.touch.position = LanePosition(session, *next);
        finger.touch.phase = finger.touch.position == previousPosition ? host::Touch::Stationary : host::Touch::Moved;
    }
    void TouchNotes(const PlaySession& session) {
        const int64_t now = host::Clock::monotonicTime();
        std::erase_if(fingers_, [](const Finger& finger) { return !finger.touch.isDown(); });
        // Runs before new fingers are added, because UpdateFinger() would overwrite their Began
        // phase.
        for (Finger& finger : fingers_) UpdateFinger(session, finger), finger.touch.time = now;
        // The insertion is the last condition, so that an id is recorded only when the note is
        // really touched. It fails for a note touched before.
        for (const Note& note : session.Notes())
            if (note.IsPlayNote && !note.IsLongMiddle() && note.Judge == JUDGEMENT::None && note.PosCali01 >= 1 &&
                touchedNoteIds_.insert(note.Id).second)
                fingers_.push_back({{host::Touch::Began, ++lastFinger_, LanePosition(session, note), now}, &note});
    }

    GameTest& game_;
    std::vector<Finger> fingers_;
    std::set<int> touchedNoteIds_;
    int64_t lastFinger_ = 0;
};

}
