/*
 * Exercises the card book in two ways: by calling its control class directly, and by pressing
 * buttons in the open scene as a player would. The fixture loads the game and signs in before a
 * test starts, because the tests read the first card of the first member straight away. That
 * card's benefits are reached by reference into the live book, so a test can both watch a flag
 * change and set one itself. Tests that walk through scenes enter the lobby first, which gives the
 * back key a place to return to.
 */
#include "app/game_test.h"
#include "host/canvas/button.h"
#include "host/video/video.h"
#include "masterdata/player/user_control.h"
#include "native/sound/bgm_player.h"
#include "screens/cards/book/card_book_view.h"
#include "screens/lobby/lobby_scene.h"
#include "state/cards/card_book_control.h"
#include "state/cards/inventory_control.h"

namespace velmorine {
namespace {

using Book = CardBookControl;

// Switches off the lobby's popups while a test runs. The setting is static and outlives the
// fixture, so the destructor turns it on again for the tests that follow.
struct CardBookTest : GameTest {
    CardBookTest() {
        LobbyScene::opensPopups = false;
        Startup::Load();
        EXPECT_TRUE(ReachesTitle());
        EXPECT_TRUE(Until([] { return Book::IsNewMark(); })) << "signing in registers all cards";
        SceneControl::IsEnableBackButton = true;
    }
    ~CardBookTest() override { LobbyScene::opensPopups = true; }
    // The assertion returns only from this helper, so a test body carries on after a scene that
    // was not reached.
    void GoTo(SCENE_TYPE scene) {
        SceneControl::OpenScene(scene);
        ASSERT_TRUE(Reaches(scene)) << log.lines;
    }
    // Returns a benefit of the first card. 0: a photo, 1: a voice recording, 2: a video.
    static Benefit& GetBenefit(int index) {
        // The reference points to the book's own entry, not a copy: setting Unlock through it
        // changes the book itself, and isNew can be read again after each step.
        return *Book::CardBook->ArtistCardList[0].cardList.at(0).benefitDatas.at(size_t(index));
    }
    // Searches inside the given tab because the tabs use the same button names, such as "btnPlay"
    // in both "tabs[1]" and "tabs[2]". The game runs for 0.3 seconds before and after the click,
    // so don't use this where the moment right after the click matters.
    void Touch(const char* tab, const char* button) {
        player.Run(0.3);
        host::SceneObject* tabObject = player.scene.root.Find(tab);
        ASSERT_TRUE(tabObject && tabObject->Find(button)) << tab;
        tabObject->Find(button)->Get<host::Button>()->Click();
        player.Run(0.3);
    }
    // Returns false without pressing if no popup appears. Otherwise the comma operator runs the
    // game for 0.6 seconds first, and the result is that of the press.
    bool PressesInPopup(const char* button) {  // waits for a popup and presses a button in it
        return Until([] { return Popup::Focused(); }) && (player.Run(0.6), player.Press(button));
    }
};

}

TEST_F(CardBookTest, UnlocksBenefitsOfCard) {
    EXPECT_EQ(ValueOf(Book::GetDetail(UserControl::ObjectId(), 0)), 1000);
    const CardBookBenefit& card = Book::CardBook->ArtistCardList[0].cardList.at(0);
    ASSERT_TRUE(card.card && Book::UnlockableCard(card.data->Code()));
    // Taken as a copy before the unlocks, so the two successful unlocks below must raise the
    // entry's value by exactly 2.
    const int unlockedCount = Book::CardBook->ChartList[0].Value;
    // The voice has to come first: after it the friendship level is 2, and the video needs a
    // friendship level.
    EXPECT_EQ(ValueOf(Book::Unlock(GetBenefit(1).Code())), 1000);
    EXPECT_EQ(Book::GetFriendship(0)->level, 2);
    EXPECT_EQ(ValueOf(Book::Unlock(GetBenefit(2).Code())), 1000) << "requires a friendship level";
    EXPECT_EQ(Book::CardBook->ChartList[0].Value, unlockedCount + 2);
    // Checks each owned card with the same code, since unlocking must lift the total score above
    // the card's own score.
    for (auto& ownedCard : InventoryControl::CardMap)
        if (ownedCard->Code() == card.data->Code()) EXPECT_GT(ownedCard->SumScore(), ownedCard->Score());
    EXPECT_TRUE(Until([&] { return !Book::UnlockableCard(card.data->Code()); }));
}

TEST_F(CardBookTest, PlaysVoicesAndVideosOfMembers) {
    GoTo(SCENE_TYPE::Lobby), GoTo(SCENE_TYPE::CardBook);
    player.Run(1);
    auto& view = *player.scene.root.GetInChildren<CardBookView>();
    view.ShowDetailLayout("");
    EXPECT_FALSE(IsVisible("chartView")) << "only the title is visible";
    view.ShowChartLayout("");
    player.Run();
    EXPECT_TRUE(player.Press("OnTap"));
    ASSERT_TRUE(Until([this] { return IsVisible("memberDetailView"); }));
    player.Run(1);
    EXPECT_TRUE(player.Press("button"));
    ASSERT_TRUE(Until([this] { return IsVisible("cardDetailView"); }));

    // Both values are read before the purchase. With 500 sapphires and a price of 50, the game
    // must show 450 after the popup is confirmed, and still 450 once the player's data has been
    // loaded from the server.
    const int sapphires = UserControl::QX47_Sapphire(), price = GetBenefit(1).data.price;
    Touch("tabs[1]", "btnDetail");
    ASSERT_TRUE(PressesInPopup("btnOk"));
    ASSERT_TRUE(Until([] { return GetBenefit(1).isNew; })) << log.lines;
    EXPECT_EQ(UserControl::QX47_Sapphire(), sapphires - price);
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::QX47_Sapphire(), sapphires - price) << "the server has charged the same price";
    EXPECT_TRUE(PressesInPopup("btnOk")) << "a popup shows that the card is stronger";

    // Keeps the handle and the volume from before the voice starts, so the checks below can see
    // the volume fall and then return to exactly the old value.
    const int music = BgmPlayer::GetAt(0)->Handle();
    const float volume = MinaAudio::GetVolume(music);
    Touch("tabs[1]", "btnPlay");
    EXPECT_FALSE(GetBenefit(1).isNew);
    EXPECT_LT(MinaAudio::GetVolume(music), volume) << "the music is quieter while the voice plays";
    EXPECT_TRUE(Until([&] { return MinaAudio::GetVolume(music) == volume; }));

    // Sets the flag in the game's own data only, which makes the video playable without paying for
    // it.
    GetBenefit(2).Unlock = true;
    Touch("tabs[2]", "btnPlay");
    ASSERT_TRUE(Until([this] { return IsVisible("videoObject"); })) << log.lines;
    EXPECT_EQ(MinaAudio::GetState(music), MinaAudio::MINA_STATE_PAUSED);
    player.Run(1);
    player.SaveScreenshot("card_book_movie");
    SystemControl::AppSuspend(), SystemControl::AppResume();
    // Asks the player for its current handle on each call, because restarted music need not have
    // the handle stored in `music`.
    const auto isMusic = [](int state) { return MinaAudio::GetState(BgmPlayer::GetAt(0)->Handle()) == state; };
    EXPECT_TRUE(Until([&] { return isMusic(MinaAudio::MINA_STATE_PAUSED); }))
        << "the music has been restarted, but must stay paused";
    // The first step back closes just the video, and the music resumes. Leaving the card takes
    // another step.
    SceneControl::Back();
    EXPECT_FALSE(IsVisible("videoObject"));
    EXPECT_TRUE(IsVisible("cardDetailView")) << "only the video was closed";
    EXPECT_TRUE(isMusic(MinaAudio::MINA_STATE_PLAYING));

    // Clicks without Touch, which would run the game for 0.3 seconds and give the video time to
    // start before the player leaves.
    player.scene.root.Find("tabs[2]")->Find("btnPlay")->Get<host::Button>()->Click();
    SceneControl::Back();
    EXPECT_TRUE(IsVisible("memberDetailView"));
    player.Run(0.5);
    EXPECT_FALSE(player.scene.root.Find("videoPlayer")->Get<host::Video>()->isPlaying())
        << "the player left before the video could start";
    SceneControl::Back();
    EXPECT_TRUE(Until([this] { return IsVisible("chartView"); }));
    player.Run(0.5);
    SceneControl::Back();
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_EQ(LoggedErrors(), "");
}

// The order in which the server lists the members must not matter.
TEST_F(CardBookTest, EachFriendshipBarOpensItsMember) {
    GoTo(SCENE_TYPE::Lobby);
    // After the reversal, list position and display position differ: entry 0 of the chart list is
    // the member shown last. A screen that used one position for the other would open the wrong
    // member.
    std::ranges::reverse(Book::CardBook->ChartList);
    const int16_t lastMember = Book::CardBook->ChartList[0].ArtistCode();
    ASSERT_EQ(CardBookChartDataWrapper::DisplayList().back()->ArtistCode(), lastMember);
    const auto showsMember = [this](int16_t member) {
        return Until([=, this] {
            return IsVisible("memberDetailView") &&
                   player.Read("artistNameReading") == ArtistDataWrapper::GetData(member)->Name();
        });
    };
    GoTo(SCENE_TYPE::CardBook);
    player.Run(1);
    EXPECT_TRUE(player.Press("OnTap"));
    EXPECT_TRUE(showsMember(lastMember));
    player.Run(1);
    EXPECT_TRUE(player.Press("OnRightArrow"));
    EXPECT_TRUE(showsMember(0)) << "the first member follows the last";
}

TEST_F(CardBookTest, FutureBenefitsAreVisibleButDisabled) {
    // The photo is unlocked here and the voice is left as it was, so the loops below also show
    // that an unlocked benefit stays disabled while the master data says it is not unlockable.
    GetBenefit(0).Unlock = true;
    for (const int index : {0, 1})
        network::Storage<int16_t, BenefitData>::Find(GetBenefit(index).Code())->unlockable = 0;
    GoTo(SCENE_TYPE::Lobby);
    // Has to be set before the scene opens, so that the book starts at the card's details and not
    // at the chart.
    Book::SetCardBookStateType(CardBookState::CardDetail, 0, 0);
    GoTo(SCENE_TYPE::CardBook);
    player.Run(1);
    player.SaveScreenshot("card_book_to_come");
    for (const char* tab : {"tabs[0]", "tabs[1]"}) {
        auto& view = *player.scene.root.Find(tab);
        EXPECT_TRUE(view.Find("benefitImage")->isActive() && view.Find("benefitName")->isActive());
        EXPECT_TRUE(view.Find("release")->isActive());
        EXPECT_FALSE(view.Find("playMark")->isActive());
        for (const char* button : {"btnPlay", "btnDetail"})
            EXPECT_FALSE(view.Find(button)->Get<host::Button>()->IsUsable()) << button;
    }
}

// If the card book was opened from a card in the inventory, the back key returns to that card.
TEST_F(CardBookTest, BackKeyReturnsToInventory) {
    GoTo(SCENE_TYPE::Lobby), GoTo(SCENE_TYPE::Inventory);
    // Stores the card the inventory was showing, which is what lets the back key open its info
    // view again.
    InventoryControl::SaveSceneState(*InventoryControl::CardMap.begin(), {});
    Book::SetCardBookStateType(CardBookState::CardDetail, 0, 0);
    GoTo(SCENE_TYPE::CardBook);
    EXPECT_TRUE(IsVisible("cardDetailView"));
    player.Run(0.5);
    SceneControl::Back();
    ASSERT_TRUE(Reaches(SCENE_TYPE::Inventory)) << log.lines;
    EXPECT_TRUE(Until([this] { return IsVisible("infoView"); }));
    // Returning also clears the shortcut and resets the view, so the next visit to the book begins
    // at the chart.
    EXPECT_FALSE(Book::IsShortCut);
    EXPECT_EQ(Book::StateType, CardBookState::Chart);
}

}
