#include "app/music/start_song.h"
#include "basic/asset_path_control.h"
#include "host/canvas/button.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "screens/music/select/covers.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

using Game = GameControl;

struct SelectMusicTest : GameTest {
    SelectMusicTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        log.lines.clear();
        Game::ForceSelectedMusicCode = 1, Game::SelectedAlbumCode = 2;  // of the last play
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    }
    void Press(const char* button, double seconds = 0.7) {
        EXPECT_TRUE(PressOnce(*this, button)) << button << "\n" << log.lines;
        player.Run(seconds);
    }
    bool IsUsable(const char* button) { return player.scene.root.Find(button)->Get<host::Button>()->IsUsable(); }
    static bool IsPreview() {  // else the screen has its own music
        EXPECT_EQ(BgmPlayer::Count(), 1);
        return !BgmPlayer::IsPlaying(AssetPathControl::BGM_SELECT_MUSIC);
    }
};

TEST_F(SelectMusicTest, ShowsWhatThePlayerLooksFor) {
    player.TakePicture("select");
    EXPECT_EQ(Game::SelectedMusicCode, 1);
    player.Flick({900, 330}, {900, 390});
    player.Run(2);
    EXPECT_NE(Game::SelectedMusicCode, 1);
    const int16_t there = Game::SelectedMusicCode;
    Press("1");
    EXPECT_EQ(Game::SelectedDifficult, Difficult::NORMAL);
    EXPECT_EQ(Game::SelectedMusicCode, there);

    Press("OnClickMusicListSortButton");
    player.TakePicture("select_sort");
    Press("attributes[2]");
    Press("btnOk");
    ASSERT_FALSE(SelectMusicControl::DisplaySortList().empty());
    for (const Song* song : SelectMusicControl::DisplaySortList()) EXPECT_EQ(song->data.attribute, 1);
    EXPECT_EQ(MusicDataWrapper::GetData(Game::SelectedMusicCode)->data.attribute, 1);

    Press("OnClickMusicListSortButton");
    Press("clear[4]");
    Press("btnCancel");
    EXPECT_FALSE(SelectMusicControl::DisplaySortList().empty());
    Press("OnClickMusicListSortButton");
    Press("clear[4]");
    Press("btnOk");
    EXPECT_TRUE(SelectMusicControl::DisplaySortList().empty());
    EXPECT_FALSE(IsUsable("DecisionButton"));
    player.TakePicture("select_none");
    EXPECT_EQ(Complaints(), "");
}

TEST_F(SelectMusicTest, ASongKeepsItsCoverWhenItsAlbumIsNoLongerOnShow) {
    const AlbumInfo* album = MusicDataWrapper::GetData(1)->Album();
    network::Storage<int16_t, AlbumData>::Find(album->Code())->timeEndAt = 1;
    AlbumDataWrapper::UpdateDisplayList();
    Covers covers;
    player.scene.routines.Start(covers.Load());
    EXPECT_TRUE(Until([&] { return covers.Small(album) && covers.Large(album); }));
}

TEST_F(SelectMusicTest, PreparesAPlayAndPaysForIt) {
    Press("DecisionButton", 1);
    player.TakePicture("select_info");
    EXPECT_TRUE(IsPreview());
    SystemControl::AppSuspend(), SystemControl::AppResume();
    player.Run();
    EXPECT_TRUE(IsPreview());
    Press("OnRight");
    EXPECT_EQ(InventoryControl::SelectedUnitIndex(), 1);
    player.Flick({700, 360}, {1000, 360});
    player.Run(1);
    EXPECT_EQ(InventoryControl::SelectedUnitIndex(), 0);
    Press("backgrounds[1]");
    EXPECT_EQ(SelectMusicControl::GetMusicGameMode(1), GAMELIVEMODE_TYPE::IMAGE_MODE);
    player.Stroke(host::Key::Escape);
    player.Run(0.5);
    EXPECT_FALSE(IsPreview());
    SystemControl::AppSuspend(), SystemControl::AppResume();
    player.Run();
    EXPECT_FALSE(IsPreview());

    Press("DecisionButton", 1);
    UserControl::TutorialStep.Set(TutorialStep::Reward);  // from now on, plays cost
    const int headphones = UserControl::FreeHeadphone();
    UserControl::FreeHeadphone.Set(0);
    Press("startButton");
    ASSERT_TRUE(Popup::Focused());
    player.TakePicture("select_too_few_headphones");
    Press("btnCancel");
    UserControl::FreeHeadphone.Set(headphones);
    Press("startButton");
    EXPECT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    EXPECT_EQ(Game::SelectedAlbumCode, MusicDataWrapper::GetData(1)->AlbumCode());
    EXPECT_TRUE(Until([&] { return UserControl::Headphone() == headphones - 1; })) << log.lines;
}

}
