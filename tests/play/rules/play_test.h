/*
 * Provides the fixture that plays charts without a window or a real clock. AddNote writes events
 * 0.1 s before the desired touch time, Start loads the finished chart and creates the session, and
 * the touch functions fill a queue that RunTo delivers in frames. The fixture is also the
 * session's view, so derived fixtures can override its callbacks to record what the session
 * reports. Settings and notes belong before Start, and touches before the RunTo call that should
 * deliver them.
 */
#pragma once
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/chart_builder.h"
#include "play/rules/play_session.h"

#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <optional>

namespace velmorine {

// Plays small charts with 13 lanes and 480 ticks per second. Tests can schedule touches in advance.
struct PlayTest : testing::Test, PlayView {
    PlayTest() {
        seq::seq_open(1, 1, 1);
        // A beat of 1,000,000 microseconds has 480 ticks, so the 28800 ticks of a track last 60 s.
        chart.Track(28800).Text("layout 113").Tempo(0, 1'000'000).Track(28800);
        setup.flags.IsLogin = true;
        setup.song.attribute = 1;
        setup.cards[0] = IngameCard{.Score = 1000, .Energy = 100};
    }
    // The session uses the context, so it is destroyed first, and the sequence library is closed
    // last.
    ~PlayTest() override { session.reset(), context.Close(), seq::seq_close(); }

    // `sec` is the time at which the note should be touched, in seconds.
    void AddNote(float sec, int lane, int kind = 0) { chart.Note(std::lround((sec - 0.1f) * 480), lane, kind, 0, 1); }
    void Start() {
        ASSERT_TRUE(context.OpenFromMemory(chart.Bytes()));
        session.emplace(setup, context, PlayField(), *this);
    }

    void TouchDown(float sec, int lane, int64_t fingerId = 0, float x = 0) {
        scheduledTouches.emplace(sec, PlayTouch{fingerId, TouchPhase::Began, LaneBottom(lane) + Point2f(x, 0)});
    }
    void Slide(float sec, Point2f pos, int64_t fingerId = 0) {
        scheduledTouches.emplace(sec, PlayTouch{fingerId, TouchPhase::Moved, pos});
    }
    void TouchUp(float sec, int64_t fingerId = 0) {
        scheduledTouches.emplace(sec, PlayTouch{fingerId, TouchPhase::Ended, {}});
    }
    void Tap(float sec, int lane, int64_t fingerId = 0) {
        TouchDown(sec, lane, fingerId), TouchUp(sec + 0.04f, fingerId);
    }
    Point2f LaneBottom(int lane) const { return PlayField().Lanes.BottomCenPos[lane]; }

    void RunTo(float end, float frame = 1 / 60.f) {
        while (now < end) {
            now += frame;
            std::vector<PlayTouch> touches;
            // Held fingers are reported in each frame, even if nothing about them changes.
            for (auto& [fingerId, pos] : fingerPositions) touches.push_back({fingerId, TouchPhase::Stationary, pos});
            // Touches wait in order of time, and those due by the end of this frame are delivered.
            // The loop has no increment because its body erases what it handles.
            for (auto nextTouch = scheduledTouches.begin();
                 nextTouch != scheduledTouches.end() && nextTouch->first <= now;) {
                auto& [sec, touch] = *nextTouch;
                auto frameTouch = std::ranges::find(touches, touch.fingerId, &PlayTouch::fingerId);
                // A finger not yet in this frame is added; a stationary one is overwritten. A
                // second change of the same finger stops the loop, so that touch and all after it
                // wait for the next frame.
                if (frameTouch == touches.end()) frameTouch = touches.insert(touches.end(), touch);
                else if (frameTouch->phase != TouchPhase::Stationary)
                    break;  // as in the game, each finger changes at most once per frame
                // Ended touches are scheduled without a position, so a held finger ends where it
                // last was. The delay now - sec tells the session when the touch really happened.
                const Point2f pos = touch.phase == TouchPhase::Ended ? frameTouch->pos : touch.pos;
                *frameTouch = {touch.fingerId, touch.phase, pos, now - sec};
                if (touch.phase == TouchPhase::Ended) fingerPositions.erase(touch.fingerId);
                else fingerPositions[touch.fingerId] = pos;
                // This ends the lifetime of `sec` and `touch`, so it has to come last.
                nextTouch = scheduledTouches.erase(nextTouch);
            }
            session->Update(PlayClock::At(context, now, frame), touches);
        }
    }

    void StartMusic(float sec) override { musicStart = sec; }

    const PlayState& State() const { return session->State(); }
    JUDGEMENT JudgeOf(int note) const { return session->Notes()[note].Judge; }

    ChartBuilder chart;
    PlaySetup setup;
    SeqContext context;
    std::optional<PlaySession> session;
    std::multimap<float, PlayTouch> scheduledTouches;
    std::map<int64_t, Point2f> fingerPositions;
    // A negative musicStart means that the music hasn't started.
    float now = 0, musicStart = -1;
};

}
