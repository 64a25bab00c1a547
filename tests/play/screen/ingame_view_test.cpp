/*
 * Plays small charts on the real play screen and checks judgement, pausing, game over, keyboard
 * play, loading errors and videos. A test adds notes or changes `setup` first, because Open writes
 * the chart to a file, loads it and creates the view. From then on frames move the clock: RunUntil
 * waits for a state and notes the time as `start`, and RunTo and Tap count seconds from there.
 * `events` collects what the view reports.
 */
#include "host/canvas/group.h"
#include "play/screen/screen_test.h"
#include "support/patience.h"

namespace velmorine {

TEST_F(ScreenTest, PlaysSongFromStartToEnd) {
    // AddNote writes a note 0.1 s before the given time, at 960 ticks per second: second 1 becomes
    // tick 864.
    AddNote(1, 4), AddNote(2, 8);
    Open();
    EXPECT_TRUE(RunUntil(STATE::Intro));
    EXPECT_EQ(player.Read("title"), "Song");
    EXPECT_TRUE(RunUntil(STATE::Running));
    Tap(1, 4);
    EXPECT_EQ(view->Session().State().JudgementCount[3], 1) << "a touch is judged in the frame in which it arrives";
    RunTo(1.5);
    EXPECT_NEAR(view->MusicAheadSec().value(), 0, 0.01);
    EXPECT_TRUE(RunUntil(STATE::Ending));
    player.Run(1);
    EXPECT_EQ(events, std::vector{EVENT::Clear});
    // Index 0 counts missed notes, here the one at second 2, and index 3 the tap that hit its
    // time.
    EXPECT_EQ(view->Session().State().JudgementCount, (std::array{1, 0, 0, 1}));
}

TEST_F(ScreenTest, ContinuesWhereItWasPaused) {
    AddNote(2, 4);
    Open();
    RunUntil(STATE::Running);
    RunTo(1);
    double playedSec = 1;
    // A reference follows the beam as it turns, while pausedAngle below keeps a copy.
    const float& beamAngle = view->object().Find("beam1")->box.angle;
    const std::function<void()> pauses[] = {
        [&] { player.Press("BtnPause"); },
        [&] { player.PressKey(host::Key::Escape); },
        [&] { view->AppSuspend(), player.Run(), view->AppResume(); },
    };
    for (auto& pause : pauses) {
        pause();
        player.Run();
        const float pausedAngle = beamAngle;
        player.Run(5);
        EXPECT_EQ(beamAngle, pausedAngle) << "the stage lights pause, too";
        EXPECT_TRUE(player.Press("OnClickContinue"));
        player.Run(1);
        player.PressKey(host::Key::Escape);  // interrupts the countdown
        player.Run(5);
        // The first Escape stopped the countdown and brought back the popup; this one continues,
        // and a full countdown starts again. That lasts 3 s, so after 2.9 s there is no music yet,
        // and 0.3 s later the song has played 0.2 s more.
        player.PressKey(host::Key::Escape);
        player.Run(2.9);
        EXPECT_FALSE(view->MusicAheadSec());
        player.Run(0.3);
        EXPECT_NEAR(view->MusicAheadSec().value(), 0, 0.01);
        EXPECT_NE(beamAngle, pausedAngle);
        playedSec += 0.2;
    }
    const double resumeTime = host::Clock::now;
    RunUntil(STATE::Stopped);
    // Three pauses give 1 + 3 * 0.2 = 1.6 s; with the rest played since then this must come to the
    // chart's 4.5 s, or a pause has skipped or repeated part of the song.
    EXPECT_NEAR(playedSec + host::Clock::now - resumeTime, 4.5, 0.2);
}

TEST_F(ScreenTest, PurchasedContinueRestoresLifeAndNotes) {
    for (int i = 0; i < 6; ++i) AddNote(1 + 0.2f * i, 4);
    Open();
    // Open's handlers only record events. These two act on them instead, which is why `events`
    // holds nothing but Clear at the end.
    view->RemoveEvent(int(EVENT::Gameover)), view->RemoveEvent(int(EVENT::StageContinue));
    view->AddEvent(int(EVENT::Gameover), [&](int, auto) { view->ShowGameOverPopup(3); });
    view->AddEvent(int(EVENT::StageContinue), [&](int, auto) { view->OnStageContinue(); });
    RunUntil(STATE::Running);
    player.Run(5);
    player.SaveScreenshot("game_over");
    EXPECT_EQ(player.Read("priceLabel"), "3");
    EXPECT_FALSE(player.Press("BtnPause"));
    const int missCount = view->Session().State().JudgementCount[0];
    // The fourth miss, of the note at 1.6 s, uses up the life. The notes at 1.8 s and 2 s are
    // still to come and raise the count to 6 later.
    EXPECT_EQ(missCount, 4);
    EXPECT_TRUE(player.Press("OnClickStageContinue"));
    player.Run(2);
    EXPECT_EQ(view->Session().State().JudgementCount[0], missCount);
    EXPECT_TRUE(RunUntil(STATE::Stopped));
    EXPECT_EQ(view->Session().State().JudgementCount[0], 6);
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    EXPECT_FALSE(view->object().Find("PopupPause")->isActive()) << "the song is over, so it can't be paused";
    player.Run(4.5);
    EXPECT_EQ(events, std::vector{EVENT::Clear});
}

TEST_F(ScreenTest, SongIsClearedIfLifeEndsWithIt) {
    // A fresh builder drops the fixture's longer track. 4310 ticks last 4310 / 960 = 4.4896 s, and
    // the note counts as missed at 4.4865 s, so life reaches 0 about 3 ms before the end.
    chart = ChartBuilder();
    chart.Track(4310).Text("layout 113");
    setup.cards[0]->Energy = 1;
    AddNote(4.4865f - 0.15f, 4);  // missed between the last two frames of the song
    Open();
    EXPECT_TRUE(RunUntil(STATE::Stopped));
    EXPECT_EQ(view->Session().State().CurrentLifeGauge, 0);
    player.Run(5);
    EXPECT_EQ(events, std::vector{EVENT::Clear});
}

TEST_F(ScreenTest, CanBeClearedAtOnceWithChosenStars) {
    setup.song.TwoStarMaxMiss = 50;
    for (int i = 0; i < 10; ++i) AddNote(2 + 0.1f * i, 4);
    Open();
    RunUntil(STATE::Running);
    player.Press("BtnPause");
    view->ForceStageClear(1);
    // All ten notes lie at second 2 or later, so none is judged yet and all are shared out here: 7
    // + 3 = 10.
    EXPECT_EQ(view->Session().State().JudgementCount, (std::array{7, 0, 0, 3}));
    player.Run(5);
    EXPECT_EQ(events, std::vector{EVENT::Clear});
}

TEST_F(ScreenTest, KeysTouchTheirLanes) {
    using host::Key;
    const struct {
        const char* layout;
        std::vector<std::pair<Key, int>> lanes;
    } cases[] = {
        {"layout 104", {{Key::D, 0}, {Key::F, 4}, {Key::J, 8}, {Key::K, 12}}},
        {"layout 107", {{Key::S, 0}, {Key::F, 4}, {Key::Space, 6}, {Key::L, 12}}},
        {"layout 113", {{Key::S, 0}, {Key::E, 1}, {Key::Space, 6}, {Key::O, 11}, {Key::L, 12}}},
    };
    for (auto& [layout, lanes] : cases) {
        SCOPED_TRACE(layout);
        chart = ChartBuilder();
        chart.Track(4320).Text(layout);
        Open();
        RunUntil(STATE::Intro);
        for (auto& [key, lane] : lanes) {
            const Point2f laneBottom = view->Session().Field().Lanes.BottomCenPos[lane];
            EXPECT_EQ(host::getKeyPosition(key), player.canvas.ToPixels({laneBottom.x, laneBottom.y}))
                << "lane " << lane;
        }
        EXPECT_FALSE(host::getKeyPosition(Key::Escape));
        player.Press("BtnPause");
        EXPECT_FALSE(host::getKeyPosition(Key::D)) << "a popup is open";
        player.Press("OnClickContinue");
        EXPECT_TRUE(host::getKeyPosition(Key::D)) << "keys work during the countdown, so players can get ready";
        view->object().DestroyNow();
        // The view supplies this function while it exists; afterwards the function itself is
        // empty, not just its answer.
        EXPECT_FALSE(host::getKeyPosition);
    }
}

TEST_F(ScreenTest, ShowsKeyNamesToKeyboardPlayers) {
    Open();
    RunUntil(STATE::Intro);
    const auto alpha = [&] { return view->object().Find("keyNames")->Get<host::Group>()->alpha; };
    player.Run(1);
    EXPECT_EQ(alpha(), 1);
    RunUntil(STATE::Running);
    player.Run(1);
    EXPECT_GT(alpha(), 0) << "players who wait for the first note still need the names";
    player.Press("BtnPause"), player.Press("OnClickContinue"), player.Run(1);
    EXPECT_EQ(alpha(), 1) << "players get ready during the countdown";
    player.Run(3);
    EXPECT_GT(alpha(), 0) << "the clicks on the buttons don't hide the names";
    player.PressKey(host::Key::T);
    player.Run(1);
    player.SaveScreenshot("play_keys");
    EXPECT_GT(alpha(), 0);
    EXPECT_LT(alpha(), 0.6f);

    player.scene.root.Find("IngameRenderer")->Get<IngameRenderer>()->SetSkillNameEffect(SkillType::ScoreUp);
    player.Run(0.5);
    player.SaveScreenshot("play_keys_skill");
    host::Picture picture{1136, 640, std::vector<uint32_t>(1136 * 640)};
    host::Painter::Get().ReadPixels(0, picture);
    // Row 48 of 1136 pixels each, column 568 = 1136 / 2; the 100 pixels around it are searched for
    // pure white.
    const auto middle = picture.pixels.begin() + 48 * 1136 + 568;  // the centre of the space bar's label
    EXPECT_GT(std::count(middle - 50, middle + 50, 0xFFFFFFFF), 5) << "the key's name covers the skill's text";

    // A touch hides the names completely, while a key press only dims them and also brings them
    // back.
    Touch(host::Touch::Began, 4), player.Run(1);
    EXPECT_EQ(alpha(), 0);
    player.PressKey(host::Key::T), player.Run(1);
    EXPECT_GT(alpha(), 0);
}

TEST_F(ScreenTest, FailsWithoutSongOrChart) {
    // This name hides the fixture's builder. The loop's list still reads this path, although the
    // loop variable has the same name. Each pair has just one bad half, so either one alone must
    // make loading fail.
    const std::string chart = SOURCES "/build/assets/sync/sync.seq";
    for (auto& [chart, sound] : {std::pair(Write("broken.seq", "no chart"), setup.song.sound),
                                 std::pair(chart, std::string("nowhere.a.bytes"))}) {
        setup.song.chart = chart, setup.song.sound = sound;
        IngameLoading loading(setup);
        // Stays empty until loading ends, so a failure differs from not yet done. Open would wait
        // forever here.
        std::optional<bool> isLoaded;
        player.scene.routines.Start([&]() -> host::Routine { isLoaded = co_await loading.Load(); });
        while (!isLoaded) player.Run();
        EXPECT_FALSE(*isLoaded);
    }
}

TEST_F(ScreenTest, VideoPlaysAlongOrIsSkipped) {
    // A 16 x 16 picture has 256 bytes of brightness and two 8 x 8 colour planes of 64 bytes each.
    const std::string frame = "FRAME\n" + std::string(256 + 128, 'x');
    std::string video = "YUV4MPEG2 W16 H16 F10:1 C420jpeg\n";  // a video that is one second long
    for (int i = 0; i < 10; ++i) video += frame;
    const struct {
        std::string bytes;
        PLAYMODE_TYPE mode;
    } cases[] = {{"no video", PLAYMODE_TYPE::Game}, {video, PLAYMODE_TYPE::Game}, {video, PLAYMODE_TYPE::MoviePlayer}};
    setup.liveMode = GAMELIVEMODE_TYPE::MOVIE_MODE;
    for (auto& [bytes, mode] : cases) {
        SCOPED_TRACE(bytes.substr(0, 8) + std::to_string(int(mode)));
        setup.song.video = Write("film.y4m", bytes), setup.playMode = mode;
        events.clear();
        Open();
        const auto isVideoShown = [&] {  // returns whether the video is shown, and checks that the lane lines match
            const bool isShown = view->object().Find("video")->isSelfActive();
            EXPECT_EQ(view->object().Find("track")->isSelfActive(), !isShown);
            EXPECT_EQ(view->object().Find("videoLines")->isSelfActive(), isShown);
            return isShown;
        };
        EXPECT_FALSE(isVideoShown()) << "the image is shown until the video starts";
        while (!RunUntil(STATE::Running)) continue;  // the video's thread may need more than 1,000 frames
        RunTo(0.2);
        EXPECT_EQ(isVideoShown(), bytes == video);
        RunTo(2);
        const auto isOver = [&] { return !isVideoShown(); };  // the video's thread decides this, so wait in real time
        // Frames of length 0 let the video's thread go on without moving the song, which the next
        // check needs.
        EXPECT_TRUE(WaitForCondition(isOver, [&] { player.scene.RunFrame(0); }))
            << "the image must return after the video";
        EXPECT_NEAR(view->MusicAheadSec().value_or(1), 0, 0.01);
        EXPECT_TRUE(RunUntil(STATE::Ending));
        player.Run(1);
        EXPECT_EQ(events, std::vector{EVENT::Clear});
        view->object().DestroyNow();
    }
}

TEST_F(ScreenTest, SongImageReplacesCrowd) {
    const std::pair<GAMELIVEMODE_TYPE, bool> modes[] = {{GAMELIVEMODE_TYPE::QV_MODE, true},
                                                        {GAMELIVEMODE_TYPE::IMAGE_MODE, false}};
    for (auto& [mode, hasCrowd] : modes) {
        setup.liveMode = mode;
        background = host::Texture::White();
        Open();
        EXPECT_TRUE(RunUntil(STATE::Running));
        for (const char* crowd : {"crowd", "crowdInFront"})
            EXPECT_EQ(view->object().Find(crowd)->isActive(), hasCrowd) << crowd << int(mode);
        player.SaveScreenshot("background" + std::to_string(int(mode)));
        view->object().DestroyNow();
    }
}

}
