/*
 * Checks the loading screen between choosing a song and playing it: what it passes on, how long it
 * waits, and what it does about locked songs, damaged files, a lost server or a video that is too
 * large. Most tests install the song first, so that its download doesn't blur what they measure,
 * then open the loading screen and wait for the next scene or a popup. Several replace addresses
 * or table rows, or set the play mode, which is static and has to be reset.
 */
#include "app/game_test.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/download/movie_loader.h"
#include "masterdata/player/user_control.h"
#include "play/screen/ingame_view.h"
#include "state/account/login_control.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/direct_song_start.h"
#include "state/stage/stage_control.h"
#include "support/loopback_server.h"

#include <fstream>

namespace velmorine {
namespace {

struct LoadingTest : GameTest {
    static constexpr int16_t music = 1;

    LoadingTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        log.lines.clear();
    }
    // Gives the time on the host's clock until the scene is reached. If it is never reached, the
    // result is just the time spent waiting, and the expectation reports the failure.
    double SecondsTo(SCENE_TYPE scene) {
        const double start = host::Clock::now;
        EXPECT_TRUE(Reaches(scene)) << log.lines;
        return host::Clock::now - start;
    }
    void OpenLoadingScreen() {
        DirectSongStart::Start(music, Difficult::EASY);
        ASSERT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    }
    // Downloads the song's files and returns when they are there. The optional tells three cases
    // apart: empty while the download runs, false if it failed and true if it succeeded. A failure
    // ends only this function, not the calling test.
    void Install() {
        std::optional<bool> isDownloaded;
        player.scene.routines.Start(
            [&]() -> host::Routine { isDownloaded = co_await SelectMusicControl::DownloadMusic(music); });
        ASSERT_TRUE(Until([&] { return isDownloaded.has_value(); }) && *isDownloaded);
    }
};

}

TEST_F(LoadingTest, LockedSongOpensSongSelection) {
    for (const Song* song : MusicDataWrapper::DisplayList())
        if (SelectMusicControl::isLock(*song, Difficult::EASY)) {
            // One locked song is enough. If the list had none, nothing would be started and the
            // wait below would fail.
            CoroutineTaskManager::AddTask(DirectSongStart::StartIfUnlocked(song->Code(), Difficult::EASY));
            break;
        }
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic)) << log.lines;
    EXPECT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(0.5);
    player.SaveScreenshot("loading_locked");
    EXPECT_EQ(player.Read("title"), LocaleControl::GetString(7031, LocaleType::Title, 0));
}

TEST_F(LoadingTest, PassesSelectedUnitToSong) {
    Install();
    SelectMusicControl::Open();
    ValueOf(StageControl::GetRankTopNMe(music, Difficult::EASY));
    OpenLoadingScreen();
    player.Run(2);
    player.SaveScreenshot("loading");
    EXPECT_EQ(player.Read("nickname"), SelectMusicControl::GetSelectMusicTopInfo()->nickname);
    // Two seconds have already passed above, so reaching the song after 2.7 more is just enough.
    EXPECT_GE(2 + SecondsTo(SCENE_TYPE::Ingame), 4.7);  // the screen's minimum time, including the fade

    const auto* view = IngameView::Instance();
    ASSERT_TRUE(view && view->IsLoaded());
    const Unit& unit = *InventoryControl::SelectedUnit();
    ASSERT_FALSE(unit.IsEmpty());
    for (int slot = 0; slot < Unit::unitCount; ++slot) {
        const auto& card = view->Session().Setup().cards[slot];
        // An empty slot must stay empty and a filled one must stay filled. Stopping here on a
        // difference also keeps the next line from reading a card that doesn't exist.
        ASSERT_EQ(card.has_value(), unit.cards[slot] != nullptr);
        if (card) EXPECT_EQ(card->Score, unit.cards[slot]->SumScore());
    }
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(LoadingTest, WaitsForCoverOnlyForLimitedTime) {
    Install();
    // Binding the port lets the system accept connections, but the server's loop is never started,
    // so requests stay unanswered.
    httplib::Server silentServer;  // accepts connections, but never responds
    const std::string coverUrl =
        "http://127.0.0.1:" + std::to_string(silentServer.bind_to_any_port("127.0.0.1")) + "/cover.png?2";
    const int16_t album = MusicDataWrapper::GetData(music)->AlbumCode();
    network::Storage<int16_t, AlbumData>::Find(album)->imageLarge = coverUrl;
    host::Web::maxWait = 0;
    const double start = host::Clock::now;
    DirectSongStart::Start(music, Difficult::EASY);
    ASSERT_TRUE(
        Until([this] { return SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading) && IsVisible("track"); }));
    // The track appears without its cover after about five seconds, so a silent server delays the
    // song but can't block it.
    EXPECT_NEAR(host::Clock::now - start, 5, 0.2);
    EXPECT_TRUE(Reaches(SCENE_TYPE::Ingame)) << log.lines;
}

TEST_F(LoadingTest, DamagedFilesAreReportedAndDownloadedAgain) {
    const Song& song = *MusicDataWrapper::GetData(music);
    // The sound and the notes are damaged in turn, since either file can stop a song from loading.
    for (auto& file : {song.SoundDownloadPath(), song.SeqDownloadPath(Difficult::EASY)}) {
        SCOPED_TRACE(file.FilePath());
        Install();
        // The temporary stream closes at the end of this statement, so the damaged content is on
        // disk before the loading screen reads it.
        std::ofstream(file.FilePath()) << "damaged";
        const int headphones = UserControl::Headphone();
        OpenLoadingScreen();
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
        player.SaveScreenshot("loading_damaged");
        EXPECT_TRUE(player.Press("btnOk"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic)) << log.lines;
        // The damage must be noticed before the song is paid for.
        EXPECT_EQ(UserControl::Headphone(), headphones);
        // Install isn't called again, so this succeeds only if the damaged file was replaced by
        // the loading screen itself or before it opened.
        OpenLoadingScreen();
        ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame));
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    }
}

TEST_F(LoadingTest, AsksPlayerWhatToDoWithoutServer) {
    Install();
    OpenLoadingScreen();
    // The server disappears only after the loading screen has opened, so its own requests are the
    // ones that fail.
    LoseServer();
    ASSERT_TRUE(Until([] { return Popup::Focused(); }));
    player.Run(1);
    player.SaveScreenshot("loading_no_server");
    ASSERT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading));
    EXPECT_TRUE(player.Press("btnCancel"));
    EXPECT_TRUE(Reaches(SCENE_TYPE::Title));
    EXPECT_TRUE(Until([] { return Popup::Focused(); })) << "a popup says that the server is still unavailable";
}

TEST_F(LoadingTest, SkipsVideosTooLargeForDevice) {
    LoopbackServer movies;
    movies.server.Get(R"(/\w+/movies.json)", [](auto&, httplib::Response& response) {
        // The small size matches the four bytes of "film" served below. The huge one, a million
        // gigabytes, exceeds the storage of any device, so that file needs no route.
        response.set_content(R"([{"label": "small", "file": "small.mp4", "version": "1", "size": 4},
                                 {"label": "huge", "file": "huge.mp4", "version": "1", "size": 1000000000000000}])",
                             "application/json");
    });
    movies.server.Get(R"(/\w+/small.mp4)",
                      [](auto&, httplib::Response& response) { response.set_content("film", "video/mp4"); });
    movies.Start();
    using Rows = network::Storage<int16_t, LiveVideoData>;
    // Starts from an empty table, so the codes 1 and 2 can only mean the two videos added below.
    Rows::Open({});
    for (int16_t code = 1; const char* label : {"small", "huge"}) {
        LiveVideoData row;
        row.code = code, row.videoLabel = label;
        Rows::Add(code++, row);
    }
    LiveVideoDataWrapper::Open();

    constexpr int16_t small = 1, huge = 2;
    const struct {
        PLAYMODE_TYPE mode;
        int16_t video;
        SCENE_TYPE next;
    } cases[] = {{PLAYMODE_TYPE::Game, small, SCENE_TYPE::Ingame},
                 {PLAYMODE_TYPE::Game, huge, SCENE_TYPE::Ingame},
                 {PLAYMODE_TYPE::MoviePlayer, huge, SCENE_TYPE::SelectMusic}};
    for (auto& [mode, video, next] : cases) {
        // The last digit is the video and the digits before it are the mode.
        SCOPED_TRACE(int(mode) * 10 + video);
        Install();
        // The song has to be installed before this, because the local server offers nothing but
        // the movies.
        const std::string address = std::exchange(NetworkControl::ManifestAddress, movies.Url("/"));
        // A manifest or video kept from an earlier round would hide what this one should load.
        MovieLoader::ClearCache();
        GameControl::PlayMode = mode, GameControl::SelectedMusicLiveMode = GAMELIVEMODE_TYPE::MOVIE_MODE;
        GameControl::SelectedMusicCode = music, GameControl::SelectedLiveVideoCode = video;
        SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
        ASSERT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
        // Five seconds without leaving the screen show that it waits for the player's answer.
        // After OK, a normal game goes on without the video, but a live video has nothing left to
        // show and returns to the song selection.
        if (video == huge) {
            ASSERT_TRUE(Until([] { return Popup::Focused(); }));
            player.Run(5);
            EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading));
            EXPECT_TRUE(player.Press("btnOk"));
        }
        ASSERT_TRUE(Reaches(next)) << log.lines;
        if (next == SCENE_TYPE::Ingame)
            EXPECT_EQ(IngameView::Instance()->Session().Setup().song.video.empty(), video == huge);
        NetworkControl::ManifestAddress = address;
        GameControl::PlayMode = PLAYMODE_TYPE::Game;
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    }
}

TEST_F(LoadingTest, CalibrationWaitsForPlayer) {
    GameControl::PlayMode = PLAYMODE_TYPE::AutoSync;
    SceneControl::OpenScene(SCENE_TYPE::IngameLoading);
    ASSERT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    ASSERT_TRUE(Until([this] { return IsVisible("syncButton"); }));
    // Six seconds exceed the screen's minimum time of 4.7, so an ordinary song would have started
    // by now.
    player.Run(6);
    player.SaveScreenshot("loading_calibration");
    ASSERT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::IngameLoading));
    EXPECT_TRUE(player.Press("syncButton"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame));
    EXPECT_TRUE(IngameView::Instance()->Session().Setup().flags.IsSyncMode);
    GameControl::PlayMode = PLAYMODE_TYPE::Game;
}

}
