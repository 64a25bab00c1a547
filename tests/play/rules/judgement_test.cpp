/*
 * Checks how touches turn into judgements by playing tiny charts through the PlayTest fixture.
 * Each test adds notes, calls Start, schedules touches and lets RunTo feed them to the session
 * frame by frame. Results come from single notes or from the shared counters, which are ordered
 * Miss, Good, Perfect, Super Perfect. Long notes are chains of parts: in kinds such as 11, 12 and
 * 21, the tens digit tells simultaneous chains apart and the units digit gives the order.
 */
#include "play/rules/judgement.h"

#include "play/rules/play_test.h"

namespace velmorine {

using enum JUDGEMENT;

struct JudgementTest : PlayTest {};

TEST_F(JudgementTest, TapIsJudgedByItsTimeAtAnyFrameRate) {
    // The offsets straddle the limits: Super Perfect ends between 0.028 and 0.032 s, Perfect
    // between 0.098 and 0.102 s, and Good between 0.148 and 0.16 s.
    const std::pair<float, JUDGEMENT> taps[] = {
        {-0.16f, Miss},          {-0.148f, Good},        {-0.102f, Good},   {-0.098f, Perfect},
        {-0.028f, SuperPerfect}, {0.028f, SuperPerfect}, {0.032f, Perfect}, {0.098f, Perfect},
        {0.102f, Good},          {0.148f, Good},         {0.16f, Miss}};
    for (int i = 0; i < std::ssize(taps); ++i) AddNote(static_cast<float>(i + 1), 5);
    Start();
    // At 11 frames per second a frame lasts 91 ms, longer than the margins tested, so the session
    // has to account for the delay stored in each touch.
    for (float frame : {1 / 120.f, 1 / 60.f, 1 / 11.f}) {
        session->Reset(), now = 0;
        for (int i = 0; i < std::ssize(taps); ++i) Tap(static_cast<float>(i + 1) + taps[i].first, 5);
        RunTo(13, frame);
        for (int i = 0; i < std::ssize(taps); ++i)
            EXPECT_EQ(JudgeOf(i), taps[i].second) << taps[i].first << " s, in frames of " << frame;
    }
}

TEST_F(JudgementTest, TapNextToLaneHitsNoteThatItTouches) {
    AddNote(1, 4), AddNote(2, 4), AddNote(2, 5);
    Start();
    TouchDown(1, 4, 0, 42),
        TouchUp(1.05f);  // the touch is in lane 5, which has no note to hit yet, so it hits the one in lane 4
    TouchDown(2, 4, 0, 42), TouchUp(2.05f);  // the touch is in lane 5 again, which has its own note this time
    RunTo(3);
    EXPECT_EQ(JudgeOf(0), SuperPerfect);
    EXPECT_EQ(JudgeOf(1), Miss);
    EXPECT_EQ(JudgeOf(2), SuperPerfect);
}

TEST_F(JudgementTest, LanesHaveNoGaps) {
    const PlayField field;
    for (const MODE mode : {MODE::_4K, MODE::_7K, MODE::_13K}) {
        const auto& layout = field.LaneLayoutFor(mode);
        // Lanes and side areas are counted together. A count of 0 at an edge would mean a gap and
        // 2 an overlap, also at the outer edges of the field.
        const auto countLanesAt = [&](float x) {
            const auto containsPoint = [=](const PlayRect& rect) { return rect.Contains({x, -100}); };
            return std::ranges::count_if(layout.laneRects, containsPoint) +
                   std::ranges::count_if(layout.sideRects, containsPoint);
        };
        EXPECT_EQ(countLanesAt(0), 1) << static_cast<int>(mode);
        for (int i = 0; i < layout.count; ++i)
            for (const float edge : {layout.laneRects[i].min.x, layout.laneRects[i].max.x})
                EXPECT_EQ(countLanesAt(edge), 1) << static_cast<int>(mode) << ": " << i;
    }
}

TEST_F(JudgementTest, HeldNoteKeepsJudgementOfItsStart) {
    AddNote(1, 2, 11), AddNote(3, 2, 12);
    Start();
    TouchDown(1.05f, 2), TouchUp(2.9f);  // a slightly early release is enough
    RunTo(4);
    EXPECT_EQ(JudgeOf(0), Perfect);
    EXPECT_EQ(JudgeOf(1), Perfect);
    // Holding from 1.05 to 2.9 s covers 1.85 beats, and 1.85 * 6 is about 11.
    EXPECT_NEAR(static_cast<int>(State().ComboCountMax), 2 + 11, 1);  // six combo steps per beat, for nearly two beats
}

TEST_F(JudgementTest, ReleasedLongNoteCanBeResumed) {
    AddNote(1, 2, 11), AddNote(3, 2, 12), AddNote(5, 2, 13);
    Start();
    TouchDown(1, 2), TouchUp(2);
    TouchDown(2.5f, 2), TouchUp(6);
    RunTo(7);
    // The start stays Super Perfect. The interruption lowers the other two parts to Good, but
    // doesn't lose them.
    EXPECT_EQ(State().JudgementCount, (std::array{0, 2, 0, 1}));
}

TEST_F(JudgementTest, LongNoteContinuesAfterPause) {
    AddNote(1, 2, 11), AddNote(3, 4, 12), AddNote(5, 4, 13);
    Start();
    const struct {
        const char* description;
        bool isLifted;     // whether the finger is lifted during the pause and another one continues
        float releaseSec;  // when the finger is released, in seconds; the note ends at 5
        std::array<int, 4> counts;
    } cases[] = {{"the finger stays", false, 4.92f, {0, 0, 0, 3}},
                 {"another finger returns", true, 4.92f, {0, 0, 0, 3}},
                 {"another finger, released too early", true, 4, {1, 0, 0, 2}}};
    for (auto& [description, isLifted, releaseSec, counts] : cases) {
        SCOPED_TRACE(description);
        // The cases share one fixture, so touches and held fingers left from the previous case
        // have to go as well as the session's state.
        session->Reset(), scheduledTouches.clear(), fingerPositions.clear(), now = 0;
        TouchDown(1, 2), RunTo(2);
        auto pausedClock = PlayClock::At(context, now, 1 / 60.f);
        pausedClock.isPlaying = false;
        const PlayTouch heldTouch{0, TouchPhase::Stationary, LaneBottom(2)};
        // The clock stands still for five frames. The span holds one touch if the finger stays and
        // none if it is lifted.
        for (int frame = 0; frame < 5; ++frame) session->Update(pausedClock, std::span(&heldTouch, !isLifted));
        // Finger 1 appears as already held, without a Began touch. It is in lane 3 because at 2 s
        // the note is halfway between lane 2 (at 1 s) and lane 4 (at 3 s).
        if (isLifted) fingerPositions = {{1, LaneBottom(3)}};
        Slide(3, LaneBottom(4), isLifted), TouchUp(releaseSec, isLifted);
        RunTo(7);
        EXPECT_EQ(State().JudgementCount, counts);
    }
}

TEST_F(JudgementTest, MissedLongNoteCostsLifeOnce) {
    setup.difficulty = Difficult::HARD;
    AddNote(1, 2, 11), AddNote(2, 2, 12), AddNote(3, 2, 13);
    Start();
    // Tap lifts the finger after 0.04 s, so the start counts as Super Perfect and both later parts
    // are missed.
    Tap(1, 2);
    RunTo(5);
    EXPECT_EQ(State().JudgementCount, (std::array{2, 0, 0, 1}));
    EXPECT_EQ(State().CurrentLifeGauge, 70);
}

TEST_F(JudgementTest, ForcedMissKeepsRestOfLongNote) {
    AddNote(2, 2, 11), AddNote(3, 2, 12), AddNote(4, 2, 13);
    Start();
    const auto notes = session->Notes();
    // The last argument limits the miss to this part: one miss is counted, and the state shared by
    // the chain stays untouched.
    session->SetJudgement(notes[1], 0, Miss, 0, true);
    EXPECT_EQ(State().JudgementCount[0], 1);
    EXPECT_EQ(notes[1].LongInfo->ToString(),
              "{s:0, l:2, c:-1, comboDur:0, miss:false, missEvenOnce:false, "
              "released:false, relEvenOnce:false}");
    // Without that argument, missing the start fails the chain. The counter rises by 2, for the
    // first and last parts, as the middle one has been counted already.
    session->SetJudgement(notes[0], 0, Miss, 0);
    EXPECT_EQ(State().JudgementCount[0], 3);
    EXPECT_EQ(notes[1].LongInfo->ToString(),
              "{s:0, l:2, c:0, comboDur:0, miss:true, missEvenOnce:true, "
              "released:false, relEvenOnce:false}");
}

TEST_F(JudgementTest, FingerFollowsLongNoteAcrossLanes) {
    // Three parts of the chain fall on 3 s in lanes 5, 6 and 7, so the finger sweeps across them
    // within 30 ms. The note in lane 10 belongs to another finger.
    AddNote(1, 3, 11), AddNote(2, 5, 12), AddNote(3, 5, 13), AddNote(3, 6, 14), AddNote(3, 7, 15), AddNote(1.5f, 10);
    Start();
    TouchDown(1, 3), Slide(2, LaneBottom(5)), Slide(3, LaneBottom(6)), Slide(3.03f, LaneBottom(7)), TouchUp(3.2f);
    Tap(1.5f, 10, 1);
    RunTo(5);
    EXPECT_EQ(State().JudgementCount, (std::array{0, 0, 0, 6}));
    // Six notes alone would give a combo of 6; the rest comes from holding.
    EXPECT_GT(State().ComboCountMax, 12u);
}

TEST_F(JudgementTest, FingerOutsideFieldReleasesLane) {
    AddNote(9, 2);
    Start();
    // No Ended touch is sent before the checks; leaving the field is enough to free the lane.
    TouchDown(0.5f, 2), Slide(1, {0, 200});
    RunTo(0.9f);
    EXPECT_EQ(session->Tracks()[2].State, TRACK_STATE::Use);
    RunTo(1.1f);
    EXPECT_EQ(session->Tracks()[2].State, TRACK_STATE::Idle);
}

TEST_F(JudgementTest, SecondFingerDoesNotTakeOverLane) {
    AddNote(1, 2, 11), AddNote(3, 2, 12);
    Start();
    // Finger 1 lifts at 2.04 s in the lane that finger 0 holds, which must not end the long note.
    TouchDown(1, 2), Tap(2, 2, 1), TouchUp(4);
    RunTo(5);
    EXPECT_EQ(JudgeOf(1), SuperPerfect);
}

TEST_F(JudgementTest, LongNotesOfTwoHandsStaySeparate) {
    // The parts at 2 s are added out of order, as 14, 12, 13, yet must be linked by kind. The
    // second 11, at 3 s, starts a new chain.
    AddNote(1, 0, 11), AddNote(1, 9, 21), AddNote(2, 3, 14), AddNote(2, 1, 12), AddNote(2, 2, 13), AddNote(2, 10, 22),
        AddNote(3, 0, 11);
    AddNote(4, 0, 12);
    Start();
    const auto getLanes = [&](int id) {
        std::vector<int> lanes;
        for (auto* note = &session->Notes()[id]; note; note = note->LongNext) lanes.push_back(note->ChannelId);
        return lanes;
    };
    EXPECT_EQ(getLanes(0), (std::vector{0, 1, 2, 3}));
    EXPECT_EQ(getLanes(1), (std::vector{9, 10}));
    EXPECT_EQ(getLanes(6), (std::vector{0, 0}));
}

TEST_F(JudgementTest, EarlyAndLateTouchesHaveSeparateWindows) {
    // Both touches are off by 0.25 s. Against the early window of 0.5 this leaves a rate of 0.5,
    // and against the late window of 1 it leaves 0.75.
    EXPECT_FLOAT_EQ(GetRate(0.75f, 1, 0.5f, 1), 0.5f);
    EXPECT_FLOAT_EQ(GetRate(1.25f, 1, 0.5f, 1), 0.75f);
}

TEST_F(JudgementTest, FastNotesAreVisibleForShorterTime) {
    AddNote(4, 2);
    setup.LoadedSpeed = 2;  // notes reach the judgement line in 2.5 seconds instead of 5
    Start();
    // The note is due at 4 s, so it appears at 4 - 2.5 = 1.5 s, between the two checks.
    RunTo(1.2f);
    EXPECT_FALSE(session->Notes()[0].IsView);
    RunTo(1.7f);
    EXPECT_TRUE(session->Notes()[0].IsView);
}

TEST_F(JudgementTest, SessionCanStartInMiddleOfSong) {
    chart.Note(48, 13, 0, 1, 1);  // this event starts the music
    AddNote(1, 2), AddNote(5, 2);
    Start();
    now = 4;
    session->Seek(PlayClock::At(context, now, 0));
    Tap(5, 2);
    RunTo(6);
    // The skipped note counts as a miss but costs no life.
    EXPECT_EQ(State().JudgementCount, (std::array{1, 0, 0, 1}));
    EXPECT_EQ(State().CurrentLifeGauge, State().LifeGaugeMax);
    // The event at tick 48 lies at 48 / 480 = 0.1 s.
    EXPECT_FLOAT_EQ(musicStart, 0.1f);
}

}
