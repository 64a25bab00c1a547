/*
 * Tests the ways out of a locked song: closing the popup, going to the previous song, or unlocking
 * the song with a ticket. The first test opens the popup through the presenter factory and
 * collects its answers in a string, and the second goes through the song selection screen. Both
 * compare tickets before and after a purchase, so that a rejected or repeated request can't charge
 * the player unnoticed.
 */
#include "app/music/start_song.h"
#include "masterdata/player/user_control.h"
#include "screens/music/select/select_music_list_view.h"
#include "shell/presenter/presenter_factory.h"
#include "state/music/music_goal_status_control.h"
#include "state/music/select_music_control.h"
#include "state/stage/stage_records.h"
#include "support/faulty_proxy.h"

namespace velmorine {

TEST_F(GameTest, LockedSongIsBoughtOrPreviousOneSelected) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    const Song* song = nullptr;
    // Takes the first locked song of the list and leaves it null if there is none, which the
    // ASSERT below tests before it dereferences the pointer.
    for (const Song* candidate : MusicDataWrapper::DisplayList())
        if (!song && candidate->data.isLocked) song = candidate;
    ASSERT_TRUE(song && SelectMusicControl::isLock(*song, Difficult::EASY));

    std::string results;
    const auto openPopup = [&] {
        PresenterFactory::Open(PresenterFactory::Type::MusicUnlock, MusicUnlockParam{song->Code()},
                               [&](auto& result) { results += result.isOk ? "bought " : "previous "; });
        player.Run(0.5);
    };
    const auto press = [&](const char* button) {
        EXPECT_TRUE(player.Press(button)) << button;
        player.Run(0.5);
    };
    // Neither btnCancel nor Escape may call back, so the popup can be opened again with the string
    // still empty.
    openPopup(), press("btnCancel");
    openPopup(), player.PressKey(host::Key::Escape), player.Run(0.5);
    EXPECT_EQ(results, "") << "closing the popup gives no answer";
    openPopup(), press("btnNextMusic");
    EXPECT_EQ(results, "previous ");

    const int diamonds = UserControl::Diamond(), tickets = UserControl::PassTicket();
    openPopup(), press("btnUse"), player.SaveScreenshot("popup_MusicUnlockTicket"), press("btnCancel");
    // Cancelling the ticket question has led back to the unlock popup, so it isn't opened again
    // here.
    press("btnUse"), press("btnOk");
    ASSERT_TRUE(Until([&] { return results == "previous bought "; }));
    // The song was checked as locked on EASY, and the purchase must open HARD as well.
    EXPECT_FALSE(SelectMusicControl::isLock(*song, Difficult::HARD));
    EXPECT_EQ(UserControl::PassTicket(), tickets - 1);
    EXPECT_EQ(UserControl::Diamond(), diamonds);

    // Tries to buy the song a second time. The server must refuse, which is why the diamonds have
    // to stay the same.
    openPopup(), press("btnUse"), player.SaveScreenshot("popup_MusicUnlockDiamonds"), press("btnOk");
    EXPECT_TRUE(Until([&] { return player.Press("btnNextMusic"); })) << "after a rejection, the popup opens again";
    player.Run(0.5);
    EXPECT_EQ(results, "previous bought previous ");
    EXPECT_EQ(UserControl::Diamond(), diamonds) << "a song can't be bought twice";
}

TEST_F(GameTest, LockedSongOffersPreviousSongOrTicket) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    FaultyProxy proxy;
    bool isLost = false;
    proxy.SetFault([&](const std::string& method) {
        using enum FaultyProxy::Fault;
        // exchange returns the old value, so only the first unlockStage loses its response and the
        // retry gets through. The method is compared first, so other requests don't use up the
        // fault.
        return method == "unlockStage" && !std::exchange(isLost, true) ? ResponseLost : None;
    });
    constexpr int16_t previousSong = 2, lockedSong = 3;
    const auto press = [this](const char* button) {
        EXPECT_TRUE(PressWhenUsable(*this, button)) << button;
        player.Run(0.7);
    };
    SelectMusicControl::MusicList_Filtering_Attributes = Flower;  // excludes the previous song from the list
    GameControl::ForceSelectedMusicCode = lockedSong;
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    EXPECT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    press("OnUnlock"), press("btnNextMusic");
    // The previous song must be selected although the filter hides it.
    EXPECT_EQ(GameControl::SelectedMusicCode, previousSong);
    EXPECT_TRUE(IsVisible("DecisionButton"));

    const int tickets = UserControl::PassTicket();
    // Song 3 is expected at index 2, because the index counts from 0.
    player.scene.root.Find("musicListView")->Get<SelectMusicListView>()->JumpToDataIndex(lockedSong - 1, false);
    press("OnUnlock"), press("btnUse"), press("btnOk");
    ASSERT_TRUE(Until([] { return Client::isPaused(); })) << "an error popup appears";
    press("btnOk");  // retries the failed request
    EXPECT_TRUE(Until([this] { return IsVisible("DecisionButton"); }));
    // The request was sent twice because of the lost response, but it may cost only one ticket:
    // with 5 before, 4 must be left.
    const auto expectUnlocked = [&] {
        EXPECT_EQ(UserControl::PassTicket(), tickets - 1);
        EXPECT_FALSE(SelectMusicControl::isLock(*MusicDataWrapper::GetData(lockedSong), Difficult::HARD));
    };
    expectUnlocked();
    Restart::Open();
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle());
    // Loads the stage status again after the restart, so the second check doesn't rest on what the
    // client had remembered.
    EXPECT_EQ(ValueOf(StageRecords::GetStageStatus()), ResponseCode::OK);
    expectUnlocked();
}

}
