/*
 * Checks the song table: the lookup of videos, goals and headphone prices, and which of a song's
 * files are still missing on the device. The fixture feeds JSON rows to the tables of videos,
 * goals and songs, then opens the wrappers that the tests query. The download test changes the
 * device step by step by saving files, so its later checks depend on the saves before them.
 */
#include "state/music/songs.h"

#include "basic/fresh_device.h"
#include "engine_ext/remote/cache_file.h"
#include "records/read_rows.h"

namespace velmorine {

struct SongsTest : FreshDevice {
    SongsTest() {
        Read<LiveVideoData>(R"({"code":7,"orderIndex":2},{"code":8,"orderIndex":1})");
        Read<MusicGoalData>(R"({"code":3,"ComboReached2":40,"ComboReached2RewardQuantity":5})");
        Read<MusicData>(R"(
            {"code":1,"videoList":"7, 8,9","seqEasy":"http://x/e?v=1","image":"http://x/i?v=1","sound":"http://x/s?v=1",
             "easyHeadphone":2,"easyMusicGoal":3,"endAt":9999999999999},
            {"code":2,"seqHard":"http://x/h?v=1","image":"http://x/i?v=1"})");
        LiveVideoDataWrapper::Open(), MusicGoalDataWrapper::Open(), MusicDataWrapper::Open();
    }
    ~SongsTest() override { LiveVideoDataWrapper::Close(), MusicGoalDataWrapper::Close(), MusicDataWrapper::Close(); }
    template <class T> static void Read(const std::string& rows) { Open(*ReadRows<T>("a test", "[" + rows + "]")); }
};

TEST_F(SongsTest, FindsVideosGoalsAndPrices) {
    const Song& song = *MusicDataWrapper::GetData(1);
    std::string videos;
    for (auto* video : song.LiveVideoDatas()) videos += std::to_string(video->Code());
    // The order comes from orderIndex, so 8 (index 1) precedes 7 (index 2). Code 9 is in videoList
    // but has no row, and is left out.
    EXPECT_EQ(videos, "87");
    const MusicGoal& goal = *song.GetMusicGoalData(Difficult::EASY);
    EXPECT_EQ(goal.ComboReached(MusicGoalCellType::Level2).Value, 40);
    EXPECT_EQ(goal.ComboReached(MusicGoalCellType::Level2).RewardQuantity, 5);
    EXPECT_EQ(goal.ComboReached(MusicGoalCellType(4)).RewardIcon, -1);
    EXPECT_EQ(goal.IconImagePathList().size(), 12);
    EXPECT_FALSE(song.GetMusicGoalData(Difficult::HARD) || song.IsEvent(DateTime(2020, 1, 1)));
    EXPECT_EQ(MusicDataWrapper::PlayHeadphoneCount(1, Difficult::EASY), 2);
    EXPECT_EQ(MusicDataWrapper::PlayHeadphoneCount(1, Difficult(3)) + MusicDataWrapper::PlayHeadphoneCount(5, {}), 0);
}

TEST_F(SongsTest, ListsMissingFiles) {
    const Song& song = *MusicDataWrapper::GetData(1);
    const auto listMissingFiles = [] {
        std::string names;
        for (auto& file : MusicDataWrapper::GetNeedDownloadMusicData())
            names += file.FilePath().substr(file.FilePath().rfind('/') + 1) + " ";
        return names;
    };
    // The sound of song 1 is missing too but isn't listed, and song 2 adds nothing although it
    // names an image and a hard chart.
    EXPECT_EQ(listMissingFiles(), "1.i.bytes 1_4.seq ") << "charts that don't exist can't be downloaded";
    const auto save = [](const WWWFile::DownloadPath& file) {
        WWWFile::WriteFile(file.FilePath(), "x", file.Version());
    };
    save(song.SeqDownloadPath(Difficult::EASY)), save(song.BackgroundImagePath());
    EXPECT_EQ(listMissingFiles(), "");
    EXPECT_TRUE(song.IsInstalled_Image() && song.IsInstalled_SeqEasy());
    EXPECT_FALSE(song.IsInstalled_Sound() || song.IsInstalled_SeqNormal() || song.IsInstalled_SeqHard());
    // A difficulty needs the sound as well as the image and its own chart, so this turns true only
    // after the sound is saved below.
    EXPECT_FALSE(song.IsInstalled(Difficult::EASY));
    save(song.SoundDownloadPath());
    // Song 1 has just an easy chart, and the difficulties without one don't hold back
    // IsInstalledAll.
    EXPECT_TRUE(song.IsInstalled(Difficult::EASY) && song.IsInstalledAll());
    EXPECT_FALSE(song.IsInstalled(Difficult::HARD));
}

}
