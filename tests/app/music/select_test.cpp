/*
 * Tests the song selection screen, partly by touches and buttons like a player and partly by
 * calling its views directly. The fixture opens the scene with song 1 forced, so each test begins
 * with a known song in the list. From there, the decision button leads to the info view, where the
 * unit and background are chosen and the song is started, and Escape leads back to the list.
 * Selection, filters and the player's items are shared static state, which the tests read to see
 * what a press has done and sometimes change to reach a rare case.
 */
#include "app/music/start_song.h"
#include "basic/asset_path_control.h"
#include "host/canvas/button.h"
#include "host/layout/layout.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "screens/music/select/covers.h"
#include "screens/music/select/select_music_unit_cell_view.h"
#include "screens/music/select/select_music_view.h"
#include "state/cards/inventory_control.h"
#include "state/music/select_music_control.h"

namespace velmorine {

using Game = GameControl;

struct SelectMusicTest : GameTest {
    SelectMusicTest() {
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        log.lines.clear();
        // The forced song has to win over the selected album, which the first test checks by its
        // code.
        Game::ForceSelectedMusicCode = 1, Game::SelectedAlbumCode = 2;  // album 2 doesn't contain song 1
        SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
        EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
        player.Run(1);
    }
    void Press(const char* button, double seconds = 0.7) {
        EXPECT_TRUE(PressWhenUsable(*this, button)) << button << "\n" << log.lines;
        player.Run(seconds);
    }
    // The button must exist in the scene, even if it can't be used at the moment.
    bool IsUsable(const char* button) { return player.scene.root.Find(button)->Get<host::Button>()->IsUsable(); }
    static bool IsPreviewPlaying() {  // false if the screen's own music is playing
        // Exactly one piece of music may play. Only then does the absence of the screen's own
        // music mean that a preview is playing.
        EXPECT_EQ(BgmPlayer::Count(), 1);
        return !BgmPlayer::IsPlaying(AssetPathControl::BGM_SELECT_MUSIC);
    }
};

TEST_F(SelectMusicTest, SelectsSortsAndFiltersSongs) {
    player.SaveScreenshot("select");
    EXPECT_EQ(Game::SelectedMusicCode, 1);
    player.Flick({900, 330}, {900, 390});
    // Leaves the list time to come to rest, because the selected song changes while it scrolls.
    player.Run(2);
    EXPECT_NE(Game::SelectedMusicCode, 1);
    const int16_t selectedCode = Game::SelectedMusicCode;
    Press("1");
    EXPECT_EQ(Game::SelectedDifficult, Difficult::NORMAL);
    // Changing the difficulty must not move the selection to another song.
    EXPECT_EQ(Game::SelectedMusicCode, selectedCode);

    Press("OnClickMusicListSortButton");
    player.SaveScreenshot("select_sort");
    // This button stands for attribute 1, as the checks below show.
    Press("attributes[2]");
    Press("btnOk");
    ASSERT_FALSE(SelectMusicControl::DisplaySortList().empty());
    for (const Song* song : SelectMusicControl::DisplaySortList()) EXPECT_EQ(song->data.attribute, 1);
    // The selection must also have moved to a song that passes the filter.
    EXPECT_EQ(MusicDataWrapper::GetData(Game::SelectedMusicCode)->data.attribute, 1);

    Press("OnClickMusicListSortButton");
    Press("clear[4]");
    // Cancelling discards the choice, so the list stays filled and clear[4] has to be pressed
    // again before btnOk.
    Press("btnCancel");
    EXPECT_FALSE(SelectMusicControl::DisplaySortList().empty());
    Press("OnClickMusicListSortButton");
    Press("clear[4]");
    Press("btnOk");
    // No song meets this condition, so the list is empty and there is nothing to decide on.
    EXPECT_TRUE(SelectMusicControl::DisplaySortList().empty());
    EXPECT_FALSE(IsUsable("DecisionButton"));
    player.SaveScreenshot("select_none");
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(SelectMusicTest, ViewsSupportOptionsThatGameDoesNotUse) {
    auto& main = *player.scene.root.GetInChildren<SelectMusicMainView>();
    main.Refresh({.album = {"12", "Open", "10", "Stars", "24", "3", Difficult::HARD}});
    EXPECT_TRUE(IsVisible("albumStarCount"));
    const host::Text& stars = *player.scene.root.Find("albumStarCountTitle")->Get<host::Text>();
    const host::Color hardColor = stars.color;
    // An unknown difficulty must leave the colour as it was, so HARD is shown first to have a
    // colour to compare with.
    main.Refresh({.album = {.albumStarCount = "24", .difficult = Difficult(3)}});
    EXPECT_EQ(stars.color, hardColor) << "this difficulty doesn't exist";
    main.Refresh({.album = {"12", "Open", "10", "Stars", "24", "3", Difficult::HARD}});
    player.Run();
    player.SaveScreenshot("select_album_counts");
    // Calls the mode handler with a temporary toggle that carries the mode in its name. Returns
    // true if the difficulty can be chosen and the event tags are visible, so a mode that takes
    // away either of them gives false.
    const auto chooseMode = [&](const char* mode) {
        host::SceneObject toggle;
        toggle.name = mode;
        // Turns the toggle on without calling its listeners, so that only the explicit call below
        // changes the mode.
        toggle.Add<host::Toggle>().SetWithoutNotifying(true);
        main.OnModeToggle(*toggle.Get<host::Toggle>());
        player.Run();
        return main.difficultView[0]->object().GetInChildren<host::Toggle>()->IsUsable() && IsVisible("eventTags");
    };
    EXPECT_FALSE(chooseMode("MovieMode"));
    EXPECT_TRUE(chooseMode("PlayMode"));
    EXPECT_EQ(Game::PlayMode, PLAYMODE_TYPE::Game);

    auto& song = *main.MusicListView().object().GetInChildren<SelectMusicListCellView>();
    static SelectMusicListCellView::Param param;  // static, because the row keeps a callback that uses it
    param = {.title = "locked", .isLock = true};
    song.SetItem([](int) { return &param; });
    bool isUnlocked = false;
    song.PlayAnim([&] { isUnlocked = true; });
    // After 0.1 seconds the animation must still be running, and after 1.1 seconds it must have
    // called back.
    player.Run(0.1);
    EXPECT_FALSE(isUnlocked);
    player.Run(1);
    EXPECT_TRUE(isUnlocked);
    EXPECT_FALSE(song.object().Find("lockObj")->isActive());
    EXPECT_EQ(song.object().Find("lockObj")->box.scale, (host::Vec2{1, 1}))
        << "the lock must be visible for the next locked song";
    // The row's callback returns a pointer to this variable, so a refresh is enough to show the
    // change and SetItem isn't needed again.
    param.isDummy = true;
    song.RefreshCellView();
    EXPECT_FALSE(song.object().Find("row")->isActive());

    // Opens the info view, since the visibility checks on its arrows need it on the screen.
    Press("DecisionButton", 1);
    auto& info = *player.scene.root.GetInChildren<SelectMusicInfoView>();
    info.SetScrollArrow(SelectMusicInfoView::ScrollState::First);
    EXPECT_TRUE(!IsVisible("OnLeft") && IsVisible("OnRight"));
    info.SetScrollArrow(SelectMusicInfoView::ScrollState::Last);
    EXPECT_TRUE(IsVisible("OnLeft") && !IsVisible("OnRight"));

    info.SetRankingButtonText("All of them");
    EXPECT_EQ(info.object().Find("rankingButton")->Get<ExpandButton>()->Text(), "All of them");
    // The empty first text brings up the placeholder for the bonus, while the second text keeps
    // the placeholder for the theme hidden.
    info.RefreshBonus("", "1,234");
    EXPECT_TRUE(info.object().Find("bonusEmpty")->isActive());
    EXPECT_FALSE(info.object().Find("themeEmpty")->isActive());
    auto& view = *player.scene.root.GetInChildren<SelectMusicView>();
    view.OnHideLayout();
    EXPECT_FALSE(IsVisible("stars"));
    view.OnShowLayout();
    EXPECT_TRUE(IsVisible("stars"));

    info.UnlockMusicComplete();
    // Runs only briefly, because the flash is to be caught before it has faded.
    player.Run(0.05);
    EXPECT_GT(info.object().Find("changeAnim")->Find("flash")->Get<host::Image>()->color.a, 0);
    player.SaveScreenshot("select_unlocked");

    auto& page = *info.object().AddChild(host::LoadLayout("music/select_unit")).Get<SelectMusicUnitCellView>();
    page.dataIndex = 2;
    std::vector<int> slots;
    // Records each slot the view asks for, so the tests can compare the numbers instead of looking
    // at the cards.
    const auto getSlotParam = [&](int slot) {
        slots.push_back(slot);
        return SelectMusicCardView::Param{.artistName = "Maren"};
    };
    page.SetData(7, [&](int) { return SelectMusicUnitCellView::Param{7, getSlotParam}; }, [](auto&) {});
    // Page 2 with 7 slots per page starts at slot 2 * 7 = 14 and ends at 14 + 6 = 20.
    EXPECT_EQ(slots, (std::vector{14, 15, 16, 17, 18, 19, 20}));
    player.Run();
    player.SaveScreenshot("select_seven_places");
    // Removes the extra page at once, so that only the info view's own pages can add to the slots
    // recorded next.
    page.object().DestroyNow();

    slots.clear();
    info.SetSlot(4, [&](int) { return SelectMusicUnitCellView::Param{3, getSlotParam}; });
    // An index before the first page must lead to the first page. With 3 slots per page that means
    // slots 0 to 2, while the last of 4 pages would ask for 9 to 11.
    info.JumpToDataIndex(-1, false), player.Run();
    // Needed because all_of is also true for an empty list.
    EXPECT_FALSE(slots.empty());
    EXPECT_TRUE(std::ranges::all_of(slots, [](int slot) { return slot < 3; }));
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(SelectMusicTest, TouchedSongClicksOnce) {
    auto& list = *player.scene.root.GetInChildren<SelectMusicListView>();
    // Plays a click and returns its ID. IDs are consecutive, so two clicks show how many sounds were played in between.
    const auto playClick = [] { return SoundFx::PlayAndGetId(AssetPathControl::SOUND_BUTTON_SMALL); };
    for (const int songIndex : {1, 6, 0}) {  // indices of songs next to the selected one and further away
        const int previousClickId = playClick();
        list.Scroller().FindCell(songIndex)->Find("row")->Get<host::Button>()->Click();
        player.Run(1);
        // With one sound in between, the IDs might be 10, 11 and 12, a difference of 2. Scrolling
        // ticks or a second click would make it larger.
        EXPECT_EQ(playClick() - previousClickId, 2) << songIndex;
        EXPECT_EQ(list.SelectedIndex(), songIndex);
    }
    list.Scroller().FindCell(2)->Find("row")->Get<host::Button>()->Click();
    // Turns the wheel while the list is still scrolling to the clicked song. The selection must
    // then follow the song in the middle and no longer the clicked one.
    list.Scroller().OnWheel(-1);
    player.Run(0.1);
    EXPECT_TRUE(list.Scroller().isScrolling());
    EXPECT_EQ(list.SelectedIndex(), list.Scroller().MiddleDataIndex()) << "the wheel has interrupted the scrolling";
}

TEST_F(SelectMusicTest, OpensAtRequestedSong) {
    auto& list = *player.scene.root.GetInChildren<SelectMusicListView>();
    // Two songs further on, so the result can't come from the selection simply staying as it was.
    const int songIndex = list.SelectedIndex() + 2;
    const Song* song = SelectMusicControl::GetDisplayData(songIndex);
    ASSERT_TRUE(song);
    SelectMusicControl::ForcedSelectMusicIndex = songIndex;
    // Leaves the scene first, because the request is to take effect when the scene opens anew.
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    player.Run(1);
    EXPECT_EQ(Game::SelectedMusicCode, song->Code());
    // The request is used up, otherwise the next visit would jump to the same song again.
    EXPECT_FALSE(SelectMusicControl::ForcedSelectMusicIndex);
}

TEST_F(SelectMusicTest, SongKeepsCoverAfterAlbumHasEnded) {
    const AlbumInfo* album = MusicDataWrapper::GetData(1)->Album();
    network::Storage<int16_t, AlbumData>::Find(album->Code())->timeEndAt = 1;
    // Rebuilds the list after the end time was changed, so that the album counts as ended before
    // the covers are loaded.
    AlbumDataWrapper::UpdateDisplayList();
    Covers covers;
    player.scene.routines.Start(covers.Load());
    EXPECT_TRUE(Until([&] { return covers.SmallCover(album) && covers.LargeCover(album); }));
}

TEST_F(SelectMusicTest, StartsSongForHeadphones) {
    Press("DecisionButton", 1);
    player.SaveScreenshot("select_info");
    EXPECT_TRUE(IsPreviewPlaying());
    // The same kind of music must play after the return as before, here the preview and further
    // down the screen's own music.
    SystemControl::AppSuspend(), SystemControl::AppResume();
    player.Run();
    EXPECT_TRUE(IsPreviewPlaying());
    Press("OnRight");
    EXPECT_EQ(InventoryControl::SelectedUnitIndex(), 1);
    // Moving the finger to the right brings back the previous unit, undoing the press on OnRight.
    player.Flick({700, 360}, {1000, 360});
    player.Run(1);
    EXPECT_EQ(InventoryControl::SelectedUnitIndex(), 0);
    Press("backgrounds[1]");
    EXPECT_EQ(SelectMusicControl::GetMusicGameMode(1), GAMELIVEMODE_TYPE::IMAGE_MODE);
    // Leaves the info view, which ends the preview and brings back the screen's own music.
    player.PressKey(host::Key::Escape);
    player.Run(0.5);
    EXPECT_FALSE(IsPreviewPlaying());
    SystemControl::AppSuspend(), SystemControl::AppResume();
    player.Run();
    EXPECT_FALSE(IsPreviewPlaying());
    auto& list = *player.scene.root.GetInChildren<SelectMusicListView>();
    // One step forward and one back, so the list ends at the song it started with, which the rest
    // of the test starts.
    for (const int step : {1, -1}) {
        const int sounds = MinaAudio::GetPlayCount();
        list.JumpToDataIndex(list.SelectedIndex() + step, false), player.Run();
        EXPECT_GT(MinaAudio::GetPlayCount(), sounds) << "scrolling ticks again";
        player.Run(1);
    }

    Press("DecisionButton", 1);
    UserControl::TutorialStep.Set(TutorialStep::Reward);  // from now on, songs cost headphones
    const int headphones = UserControl::FreeHeadphone();
    // Takes the headphones away only until the popup has been seen. They are restored before the
    // song is really started.
    UserControl::FreeHeadphone.Set(0);
    Press("startButton");
    ASSERT_TRUE(Popup::Focused());
    player.SaveScreenshot("select_too_few_headphones");
    Press("btnCancel");
    UserControl::FreeHeadphone.Set(headphones);
    Press("startButton");
    EXPECT_TRUE(Reaches(SCENE_TYPE::IngameLoading));
    // The fixture had selected album 2, so the start must have replaced it with the song's own
    // album.
    EXPECT_EQ(Game::SelectedAlbumCode, MusicDataWrapper::GetData(1)->AlbumCode());
    // Waits, because the cost may arrive later than the scene change. With 5 headphones before, 4
    // must be left.
    EXPECT_TRUE(Until([&] { return UserControl::Headphone() == headphones - 1; })) << log.lines;
}

}
