/*
 * Tests the song selection and the controls around it: filters, locks, daily marks, background
 * modes, downloads, videos, rankings, statistics and goals. The constructor opens the tables
 * before the controls that work with them. The player's results come from SetRecords, which
 * replaces all earlier ones, so a test changes the records and asks again. Many results are
 * compared as texts of song codes, which also checks their order.
 */
#include "basic/fresh_device.h"
#include "masterdata/player/user_control.h"
#include "network/game_server.h"
#include "records/read_rows.h"
#include "state/music/live_video_control.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/music_ranking_control.h"
#include "state/music/select_music_control.h"
#include "state/profile/schedule_control.h"

#include <httplib.h>

namespace velmorine {

using Control = SelectMusicControl;
using enum Difficult;

// Five songs, listed in the order 10 to 14, with the attributes 0, 1, 2, 0 and 7. The first two are unlocked, and song
// 13 belongs to another lock group. On EASY, the player has three stars for song 10 and one for 12, but has never
// cleared 11.
struct SelectMusicTest : GameServerTest {
    struct Device : FreshDevice {
        void TestBody() override {}
    } device;

    SelectMusicTest() {
        // Video 8 has the lower order index and so comes first, although song 11 lists 7 before 8.
        Read<LiveVideoData>(R"({"code":7,"orderIndex":2},{"code":8,"orderIndex":1})");
        // The rows are out of order, so the list has to be sorted by orderIndex. Release dates run
        // differently again, so the two sort types give different lists.
        Read<MusicData>(R"(
            {"code":14,"orderIndex":40,"attribute":7,"isLocked":true,"releaseAt":1,"easyHeadphone":0},
            {"code":10,"orderIndex":0,"attribute":0,"releaseAt":5,"easyHeadphone":5,"albumCode":3,"seqEasy":"http://x/e"},
            {"code":11,"orderIndex":10,"attribute":1,"releaseAt":9,"videoList":"7,8","seqHard":"http://x/h"},
            {"code":12,"orderIndex":20,"attribute":2,"isLocked":true,"releaseAt":2},
            {"code":13,"orderIndex":30,"attribute":0,"isLocked":true,"releaseAt":3,"lockGroup":1})");
        LiveVideoDataWrapper::Open(), MusicDataWrapper::Open();
        Control::Open();
        network::Player player;
        player.objectId = 8, player.nickname = "me";
        UserControl::Open(player);
        MusicRankingControl::Open();
        // Grades count from 0, so 2 means three stars and 0 one star. Song 11 has a count but no
        // grade, which means not cleared.
        SetRecords(R"({"musicID":10,"easyScoreGrade":2},{"musicID":11,"count":1},{"musicID":12,"easyScoreGrade":0})");
    }
    ~SelectMusicTest() override {
        Control::Close(), MusicGoalStatusControl::Close(), UserControl::Close(), ScheduleControl::Map.clear();
        MusicDataWrapper::Close(), LiveVideoDataWrapper::Close();
        network::DisposeMap::DisposeAll();
    }
    template <class T> static void Read(const std::string& rows) {
        Device::Open(*ReadRows<T>("a test", "[" + rows + "]"));
    }
    static void SetRecords(const std::string& rows) {
        network::Storage<int16_t, network::Record>::Open(*ReadRows<network::Record>("a test", "[" + rows + "]"));
    }
    // The sorted list is a stored result, so it must be refreshed for the difficulty before it is
    // read.
    static std::string ListSongs(Difficult difficulty = EASY) {
        Control::Refresh_DisplaySortList(difficulty);
        std::string codes;
        for (const Song* song : Control::DisplaySortList()) codes += std::to_string(song->Code()) + " ";
        return codes;
    }
    static std::string LockedSongs(Difficult difficulty) {
        std::string codes;
        for (const Song* song : Control::DisplayList())
            if (Control::isLock(*song, difficulty)) codes += std::to_string(song->Code()) + " ";
        return codes;
    }
};

TEST_F(SelectMusicTest, FiltersAndSortsSongs) {
    // The filters are bit sets, and 0 filters nothing, just like all bits set (7 and 15). Song 14
    // has the attribute 7 and passes each attribute filter: Moon keeps 11 and 14, Snow | Flower
    // drops 11 alone. Release sorts from the oldest, from 14 at 1 to 11 at 9. Clears count for one
    // difficulty, so the three stars on EASY don't help on HARD.
    const struct {
        int attributes, clears;
        MusicListSortType sort;
        Difficult difficulty;
        const char* list;
    } cases[] = {
        {0, 0, MusicListSortType::Default, EASY, "10 11 12 13 14 "},
        {0, 0, MusicListSortType::Release, EASY, "14 12 13 10 11 "},
        {Snow | Flower, 0, MusicListSortType::Default, EASY, "10 12 13 14 "},
        {Moon, NoClear, MusicListSortType::Default, EASY, "11 14 "},
        {0, NoClear, MusicListSortType::Default, EASY, "11 13 14 "},
        {0, Clear01 | Clear03, MusicListSortType::Default, EASY, "10 12 "},
        {0, Clear03, MusicListSortType::Default, HARD, ""},
        {7, 15, MusicListSortType::Default, EASY, "10 11 12 13 14 "},
    };
    for (auto& [attributes, clears, sort, difficulty, list] : cases) {
        Control::MusicList_Filtering_Attributes = attributes, Control::MusicList_Filtering_Clear = clears;
        Control::MusicList_Sort = sort;
        EXPECT_EQ(ListSongs(difficulty), list) << attributes << " " << clears;
    }
    EXPECT_EQ(Control::GetDisplayData(4)->Code(), 14);
    EXPECT_FALSE(Control::GetDisplayData(5) || Control::GetDisplayData(-1));
}

TEST_F(SelectMusicTest, SongsUnlockOneAfterAnother) {
    const auto requiredSong = [](int16_t songCode) {
        const Song* song = Control::GetMustClearMusic(*MusicDataWrapper::GetData(songCode), EASY);
        return song ? song->Code() : -1;
    };
    EXPECT_EQ(LockedSongs(EASY), "13 14 ") << "13 belongs to another group than 12";
    EXPECT_EQ(LockedSongs(HARD), "12 13 14 ") << "a song that was never locked stays open after a failure";
    // The required song is the nearest earlier one that is neither cleared on EASY nor bought. 14
    // needs 13; 13 passes over 12, which is cleared, and needs 11; 10 has no song before it.
    EXPECT_EQ(requiredSong(14), 13);
    EXPECT_EQ(requiredSong(13), 11);
    EXPECT_EQ(requiredSong(10), -1);
    const auto isBlocked = [](int16_t songCode) {  // true if the previous songs don't unlock this one
        return Control::CheckPreviousMusic(*MusicDataWrapper::GetData(songCode), HARD);
    };
    // CheckPreviousMusic ignores isLocked: it is true for 10, which has no song before it and yet
    // is open in the lists above.
    EXPECT_TRUE(isBlocked(10) && isBlocked(12));

    SetRecords(R"({"musicID":10,"hardScoreGrade":0},{"musicID":11,"isBuy":true},{"musicID":13,"isBuy":true})");
    EXPECT_EQ(LockedSongs(HARD), "14 ") << "12 follows 10, because 11 was bought; 14 follows 12";
    EXPECT_FALSE(isBlocked(12));
    // Asks for EASY, where the new records hold no clears. The bought 11 and 13 are passed over,
    // so 12 needs 10 and 14 needs 12.
    EXPECT_EQ(requiredSong(12), 10);
    EXPECT_EQ(requiredSong(14), 12);
}

TEST_F(SelectMusicTest, MarksSongsOfDailyMissions) {
    Read<MissionData>(R"({"code":1})");
    MissionDataWrapper::Open();
    const auto isDaily = [](int16_t type, std::map<std::string, int, std::less<>> conditions, Difficult difficulty,
                            ScheduleStatus status = ScheduleStatus::PROGRESS) {
        // The table's own row is changed, and the schedule points to it. The first schedule entry
        // has no mission and must be skipped.
        Mission& mission = *MissionDataWrapper::GetData(1);
        mission.Conditions = std::move(conditions);
        ScheduleControl::Map = {{1, status, 7, nullptr}, {2, status, type, &mission}};
        return Control::IsDaily(10, difficulty);
    };
    // For type 7 the song and the level must both match, and level 1 is NORMAL. A missing level
    // doesn't stand for EASY, although that is level 0.
    EXPECT_TRUE(isDaily(7, {{"music", 10}, {"level", 1}}, NORMAL));
    EXPECT_FALSE(isDaily(7, {{"music", 10}, {"level", 1}}, EASY));
    EXPECT_FALSE(isDaily(7, {{"music", 10}}, EASY));
    EXPECT_FALSE(isDaily(7, {{"music", 10}, {"level", 1}}, NORMAL, ScheduleStatus::COMPLETE));
    // Song 10 belongs to album 3, so a mission for the album can mark it too.
    EXPECT_TRUE(isDaily(1, {{"album", 3}, {"level", 0}}, EASY));
    EXPECT_TRUE(isDaily(0, {{"album", 3}}, HARD));
    EXPECT_FALSE(isDaily(3, {{"album", 3}}, HARD));
    MissionDataWrapper::Close();
}

TEST_F(SelectMusicTest, StoresBackgroundModeOfEachSong) {
    using enum GAMELIVEMODE_TYPE;
    // The text has two keys but one value, so 12 has no stored mode. The odd spelling of the name
    // is the one that the control reads.
    Preferences::SetText("music_gmaelivemodelist", R"({"keys":[10,12],"values":[1]})");
    Control::UpdateMusicGameModeList();
    EXPECT_EQ(Control::GetMusicGameMode(10), IMAGE_MODE);
    EXPECT_EQ(Control::GetMusicGameMode(11), MOVIE_MODE) << "the player's preference, because the song has a video";
    EXPECT_EQ(Control::GetMusicGameMode(12), QV_MODE);
    GameControl::GameLiveMode = IMAGE_MODE;
    Control::UpdateMusicGameMode(13, MOVIE_MODE), Control::UpdateMusicGameMode(99, MOVIE_MODE);
    // Opens the control and reads the stored list again, which shows that the mode of 13 was
    // saved. 99 isn't a song, so its mode isn't kept.
    Control::Open(), Control::UpdateMusicGameModeList();
    EXPECT_EQ(Control::GetMusicGameMode(13), MOVIE_MODE);
    EXPECT_EQ(Control::GetMusicGameMode(11), MOVIE_MODE);
    EXPECT_EQ(Control::GetMusicGameMode(99), QV_MODE);
}

TEST_F(SelectMusicTest, InstallsSongCompletelyOrFails) {
    server.Get("/song", [](auto&, auto& response) { response.set_content("GNP\x89", "text/plain"); });
    const std::string file = Url("/song") + "?v=1";
    // Song 1 finds all its files. The sound of song 2 has no route on the server, and song 3 has
    // no row, so both downloads fail.
    Read<MusicData>(R"({"code":1,"image":")" + file + R"(","sound":")" + file + R"(","seqHard":")" + file +
                    R"("},{"code":2,"image":")" + file + R"(","sound":")" + Url("/none") + R"(?v=1"})");
    MusicDataWrapper::Open();
    std::string results;
    const auto install = [&](int16_t songCode) {
        const size_t previousSize = results.size();
        // A coroutine copies its parameters but not the captures of its lambda, so the values are
        // passed as arguments.
        scene.routines.Start([](int16_t songCode, std::string* results) -> host::Routine {
            *results += co_await Control::DownloadMusic(songCode) ? "whole " : "failed ";
        }(songCode, &results));
        for (int i = 0; i < 10'000 && results.size() == previousSize; ++i) Run(1, 0.01);
    };
    bool isAllowed = false;
    // The last argument is asked whether the download may start; while it says no, nothing is
    // stored even after 50 steps.
    const auto pendingDownload = scene.routines.Start(
        [&]() -> host::Routine { results += co_await Control::DownloadMusic(1, {}, [&] { return isAllowed; }); });
    const Song& song = *MusicDataWrapper::GetData(1);
    Run(50, 0.01);
    EXPECT_FALSE(song.IsInstalled_Image()) << "waits until the download may start";
    isAllowed = true;
    Run(1, 0.01);
    // Stopped after its first step, so it adds nothing to the results, and the next download of
    // the same song has to cope with whatever it left.
    pendingDownload->Stop();
    install(1), install(2), install(3);
    EXPECT_EQ(results, "whole failed failed ") << log.lines;
    EXPECT_TRUE(MusicDataWrapper::GetData(1)->IsInstalledAll());
    EXPECT_FALSE(MusicDataWrapper::GetData(2)->IsInstalledAll());
}

TEST_F(SelectMusicTest, LiveVideoIsSelectedForEachSong) {
    using Videos = LiveVideoControl;
    GameControl::SelectedMusicCode = int16_t(10);
    EXPECT_EQ(Videos::SelectedVideoCode(), -1);
    GameControl::SelectedMusicCode = int16_t(11);
    EXPECT_EQ(Videos::SelectedVideoCode(), 8) << "the first video in the list";
    Videos::SelectVideoCode(7);
    EXPECT_EQ(Videos::SelectedVideoCode(), 7);
    EXPECT_TRUE(Videos::IsNew(7));
    Videos::FinishNewChecking(7);
    EXPECT_FALSE(Videos::IsNew(7));

    // A failure returns an empty list, not the videos of the reply before.
    Answer(1000, "[7]"), Answer(ResponseCode::NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(ValueOf(Videos::VideoList(11)).videos, std::vector<int16_t>{7});
    const auto failedResult = ValueOf(Videos::VideoList(11));
    EXPECT_EQ(failedResult.code, ResponseCode::NOT_ENOUGH_DIAMOND);
    EXPECT_TRUE(failedResult.videos.empty());
}

TEST_F(SelectMusicTest, NewRankingsReplaceOldOnes) {
    using Rankings = MusicRankingControl;
    Answer(1000, R"({"endTime":1000,"rank":[{"rank":0,"nickname":"a","score":9},{"rank":1,"nickname":"b"}]})");
    EXPECT_EQ(ValueOf(Rankings::GetRankTopHundred(10, EASY)), 1000);
    EXPECT_EQ(Rankings::GetMusicRankingData(1)->nickname, "b");
    Answer(1000, R"({"endTime":2000,"rank":[{"music":10,"user":{"score":5}},{"music":11},{"music":77}]})");
    EXPECT_EQ(ValueOf(Rankings::GetHallOfFame(EASY)), 1000);
    EXPECT_EQ(Rankings::HallOfFameMap.size(), 1) << "11 has no EASY chart, and 77 doesn't exist";
    EXPECT_EQ(Rankings::HallOfFameMap.at(10).user.score, 5);
    // 2000 milliseconds after the epoch, shown nine hours ahead of UTC.
    EXPECT_EQ(Rankings::RankingEndTime.ToString("HH:mm:ss"), "09:00:02");
    Answer(ResponseCode::NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(ValueOf(Rankings::GetRankTopHundred(10, EASY)), ResponseCode::NOT_ENOUGH_DIAMOND);
    Answer(1000, R"({"endTime":3000,"rank":[{"rank":0,"nickname":"c"}]})");
    // The refused request left the old ranking in place. The next successful one replaces it as a
    // whole, so rank 1 disappears.
    EXPECT_EQ(Rankings::MusicRankingMap.size(), 2);
    ValueOf(Rankings::GetRankTopHundred(10, EASY));
    EXPECT_EQ(Rankings::GetMusicRankingData(0)->nickname, "c");
    EXPECT_EQ(Rankings::GetMusicRankingData(1), nullptr);

    Rankings::SetPlayMusicTopRank(10, 500, "c");
    EXPECT_EQ(Rankings::GetPlayMusicTopScore(10), 500);
    EXPECT_EQ(Rankings::GetPlayMusicTopScore(11), 0);
    UserControl::Close();
    Rankings::Close();
    EXPECT_EQ(Rankings::GetMusicRankingData(0), nullptr);
    Rankings::Open();
    EXPECT_EQ(Rankings::GetPlayMusicTopScore(10), 0) << "this score belongs to another player";
}

TEST_F(SelectMusicTest, ReadsStatisticsOfNameCard) {
    // The target is a song code, null, a card or missing, depending on the entry. Without a song,
    // music is -1, and without a card, Card is empty.
    Answer(1000, R"([{"type":0,"count":900,"updatedAt":1000,"target":10},{"type":1,"count":3,"target":null},
                     {"type":3,"count":5,"target":{"objectID":4,"cardID":12,"level":5}},{"type":4,"count":70}])");
    const auto list = ValueOf(MusicRankingControl::GetStatistics(4)).result;
    ASSERT_EQ(list.size(), 4);
    EXPECT_EQ(list[0].music, 10);
    EXPECT_EQ(list[1].music, -1);
    EXPECT_EQ(list[2].Card->Code(), 12);
    EXPECT_EQ(list[3].Count, 70);
    EXPECT_FALSE(list[3].Card);
}

TEST_F(SelectMusicTest, StoresGoalsBeforeAndAfterSong) {
    using Goals = MusicGoalStatusControl;
    using enum MusicGoalStatusDataType;
    // This request fills the values before the song and leaves those after it at 0.
    Answer(1000, R"({"data":{"hardScore":70,"hardClearRewardLvl":2}})");
    EXPECT_EQ(ValueOf(Goals::getMusicGoalStatus(10)), 1000);
    EXPECT_EQ(Goals::GetScore(HARD, Before), 70);
    EXPECT_EQ(Goals::GetClearRewardLvl(HARD, Before), 2);
    EXPECT_EQ(Goals::GetScore(HARD, After), 0);

    // Here data means the state after the song, while in the reply above it meant the state
    // before.
    Answer(1000, R"({"reward":[{"item":4,"quantity":2}],"data":{"easyCombo":9},"beforeData":{"easyCombo":5}})");
    EXPECT_EQ(ValueOf(Goals::getMusicGoalRewards(10)), 1000);
    EXPECT_EQ(Goals::MusicGoalRewards->reward.size(), 1);
    EXPECT_EQ(Goals::GetCombo(EASY, Before), 5);
    EXPECT_EQ(Goals::GetCombo(EASY, After), 9);
    // The first call moves After to Before. The second finds nothing new and must keep the 9
    // instead of overwriting it with 0.
    Goals::ChangeBeforeData(), Goals::ChangeBeforeData();
    EXPECT_EQ(Goals::GetCombo(EASY, Before), 9);
    EXPECT_EQ(Goals::GetCombo(EASY, After), 0);
    EXPECT_TRUE(Goals::MusicGoalRewards->reward.empty());
    Answer(ResponseCode::NOT_ENOUGH_DIAMOND);
    EXPECT_NE(ValueOf(Goals::getMusicGoalStatus(10)), 1000);
    EXPECT_EQ(Goals::GetCombo(EASY, Before), 9);
}

}
