/*
 * Tests the player's room and the buttons that lead to and from it, starting in the lobby after
 * the constructor has run. The helpers build on each other: EnterRoom gets into the room,
 * EnterText fills in and confirms an input popup, and ReadPrice and HasNoPopup deal with what
 * comes up next. The tests cover visits to other screens, the card book's badges, changes of name,
 * message and favourite member, and the statistics and chat views, which get prepared data.
 * Helpers that use ASSERT end only themselves, so the test goes on after a failure there.
 */
#include "app/events/events_test.h"
#include "basic/game_config.h"
#include "masterdata/player/user_control.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"
#include "screens/profile/room/my_room_scene.h"
#include "screens/profile/room/statistics_popup.h"
#include "shell/overlay/toast.h"
#include "state/account/favorite_member.h"
#include "state/account/tutorial_help_control.h"
#include "state/cards/benefits.h"
#include "state/cards/card_book_control.h"
#include "state/profile/achievement_control.h"

namespace velmorine {

// Tests the player's room. The player owns many items.
struct RoomTest : EventsTest {
    RoomTest() : EventsTest(true) {
        SceneControl::OpenScene(SCENE_TYPE::Lobby);
        EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby)) << log.lines;
        player.Run(0.5);
    }
    void EnterRoom() {
        EXPECT_TRUE(Press("btnMyRoom"));
        ASSERT_TRUE(Reaches(SCENE_TYPE::MyRoom)) << log.lines;
        player.Run(0.5);
    }
    void VisitScene(const char* button, SCENE_TYPE scene,
                    SCENE_TYPE from = SCENE_TYPE::MyRoom) {  // opens a screen, then goes back
        SCOPED_TRACE(button);
        EXPECT_TRUE(Press(button));
        ASSERT_TRUE(Reaches(scene)) << log.lines;
        ASSERT_TRUE(GoesBackTo(from)) << log.lines;
        player.Run(0.5);
    }
    // Ends with OK, so a popup that answers the text, such as a price or a notice, is left to the
    // caller.
    void EnterText(const char* editButton, const char* text) {
        EXPECT_TRUE(Press(editButton));
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
        player.Type(text);
        player.Run(0.2);
        EXPECT_TRUE(Press("btnOk"));
    }
    // Waits for the popup that shows the price of the new name. Returns the price.
    std::string ReadPrice() {
        const auto title = LocaleControl::GetString(6041, LocaleType::Title, 0);
        EXPECT_TRUE(Until([&] { return Popup::Focused() && Popup::Focused()->TitleString() == title; }));
        player.Run(0.5);
        return Popup::Focused()->object().Find("messages[2]")->Get<host::Text>()->text;
    }
    bool HasNoPopup() {
        return Until([] { return !Popup::Focused(); });
    }
};

TEST_F(RoomTest, OpensOtherScreensAndPopups) {
    TutorialHelpTunables::isShown = true;
    // Help must be switched on and marked as not yet seen before the room opens. It's switched off
    // again further down, so that it can't cover the buttons pressed later.
    TutorialHelpControl::SetCompleted(TutorialHelpTunables::STATE::MyRoom, false);
    EnterRoom();
    ASSERT_TRUE(Until([] { return Popup::Focused(); })) << "the first visit shows the help";
    TutorialHelpTunables::isShown = false;
    Popup::CloseAll(false), player.Run(1);

    player.SaveScreenshot("room");
    EXPECT_EQ(IsVisible("markAchievement"), AchievementControl::IsNewMark());
    for (const char* button : {"btnAchievement", "btnStatistics", "btnAttendance", "btnFavorite", "leagueButtonView"}) {
        EXPECT_TRUE(Press(button));
        EXPECT_TRUE(Until([] { return Popup::Focused(); })) << button;
        Popup::CloseAll(false), player.Run(1);
    }
    VisitScene("btnCardBook", SCENE_TYPE::CardBook);
    VisitScene("btnProfile", SCENE_TYPE::Profile);
    player.PressKey(host::Key::Escape);
    EXPECT_TRUE(Reaches(SCENE_TYPE::Lobby));
    EXPECT_EQ(LoggedErrors(), "");
}

// The card book's badge appears in the lobby, the menu, the room and the inventory. Visiting the book removes it,
// unless a newly unlocked benefit hasn't been viewed yet.
TEST_F(RoomTest, CardBookBadgeAppearsOnAllButtons) {
    const auto hasBadge = [this](const char* button, const char* badge) {
        auto* buttonObject = player.scene.root.Find(button);
        return buttonObject && buttonObject->Find(badge)->isActive();
    };
    const auto listBadges = [&] {
        // Gathers the places with a badge in a fixed order, so that one comparison covers them and
        // a failure names those that differ. Badges on the book's button and in the menu alone
        // would give "book menu ". The tour begins and ends in the lobby and leaves out the book,
        // since opening it would remove the badges.
        std::string visibleBadges;
        const auto addIf = [&](const char* location, bool isVisible) { visibleBadges += isVisible ? location : ""; };
        addIf("book ", hasBadge("btnAlbum", "icon")), addIf("room ", hasBadge("btnMyRoom", "icon"));
        addIf("menu ", IsVisible("menuMark"));
        EnterRoom();
        addIf("in the room ", IsVisible("markCardBook"));
        EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
        EXPECT_TRUE(Press("btnInventory") && Reaches(SCENE_TYPE::Inventory));
        player.Run(0.5);
        addIf("at the cards ", hasBadge("btnAlbum", "icon"));
        EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
        player.Run(0.5);
        return visibleBadges;
    };
    AchievementControl::Close(), AchievementControl::CheckNewMark();  // achievements would also set the room's badge
    const std::string allBadges = "book room menu in the room at the cards ";
    ASSERT_EQ(ValueOf(CardBookControl::getUnlockableBenefitCardList()), 1000);
    EXPECT_EQ(listBadges(), allBadges);
    VisitScene("btnAlbum", SCENE_TYPE::CardBook, SCENE_TYPE::Lobby);
    EXPECT_EQ(listBadges(), "");
    EXPECT_TRUE(Press("btnAlbum") && Reaches(SCENE_TYPE::CardBook));
    // Added while the book is already open, so that this visit can't remove the badge.
    BenefitDataWrapper::AddNewList(BenefitDataWrapper::Map().front().Code());
    EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
    player.Run(0.5);
    EXPECT_EQ(listBadges(), allBadges);
}

TEST_F(RoomTest, ChangesNicknameAndMessage) {
    EnterRoom();
    EnterText("btnNickname", "Stella");  // the first change is free
    EXPECT_EQ(ReadPrice(), "0");
    EXPECT_TRUE(Press("btnOk") && HasNoPopup());
    EXPECT_EQ(player.Read("nicknameText"), "Stella");

    const int diamonds = UserControl::Diamond();
    EnterText("btnNickname", "Stella");
    ASSERT_TRUE(Until([this] { return player.Press("btnOk"); })) << "a notice says that the name is taken";
    player.Run(0.5);
    // The notice is gone and the name popup is back with an empty field, so OK is off.
    EXPECT_FALSE(Popup::Focused()->BtnOkEnable());
    player.Type("민"), player.engine.RunFrame({.composition = "지"}, 0.1, false);
    EXPECT_TRUE(Popup::Focused()->BtnOkEnable()) << "text that is still being composed counts";
    // Backspace removes the one finished syllable, so "A" stands alone, and one letter isn't
    // enough. "A b" is as long as "Bea", which is accepted below, but its space rules it out.
    // Three more backspaces empty the field, and "B<" then counts as "B" until "ea" completes it.
    player.Run(0.1), player.PressKey(host::Key::Backspace);
    player.Type("A"), player.Run(0.1);
    EXPECT_FALSE(Popup::Focused()->BtnOkEnable());
    player.Type(" b"), player.Run(0.1);
    EXPECT_FALSE(Popup::Focused()->BtnOkEnable());
    for (int i = 0; i < 3; ++i) player.PressKey(host::Key::Backspace);
    player.Type("B<"), player.Run(0.1);  // too short without the invalid character
    EXPECT_FALSE(Popup::Focused()->BtnOkEnable());
    player.Type("ea"), player.Run(0.1);
    ASSERT_TRUE(Popup::Focused()->BtnOkEnable());
    player.PressKey(host::Key::Return);  // the return key does the same as the OK button
    EXPECT_EQ(ReadPrice(), "50");
    EXPECT_TRUE(Press("btnOk") && HasNoPopup());
    EXPECT_EQ(player.Read("nicknameText"), "Bea");
    EXPECT_EQ(UserControl::Diamond(), diamonds - 50);

    // Paid and free diamonds add up to 49, one less than the price of 50.
    UserControl::PaidDiamond.Set(0), UserControl::FreeDiamond.Set(49);
    EnterText("btnNickname", "Cleo");
    EXPECT_EQ(ReadPrice(), "50");
    EXPECT_TRUE(Press("btnOk"));
    EXPECT_TRUE(Press("btnCancel")) << "too few diamonds, and the player doesn't want more";
    // The first Cancel declined the offer of diamonds, and this one closes the price popup beneath
    // it.
    EXPECT_TRUE(Press("btnCancel") && HasNoPopup());
    EXPECT_EQ(player.Read("nicknameText"), "Bea");

    // Only the angle brackets are removed from the message, so the letter between them stays.
    EnterText("btnComment", "<b>Good night! ♪");
    EXPECT_TRUE(HasNoPopup());
    EXPECT_EQ(player.Read("commentText"), "bGood night! ♪");
    EnterText("btnComment", "Official news");
    ASSERT_TRUE(Until([this] { return player.Press("btnOk"); })) << "a notice says that the text isn't allowed";
    player.Run(0.5);
    EXPECT_TRUE(Press("btnOk") && HasNoPopup());
    // The refused text doesn't bring back the earlier message: confirming again stores an empty
    // one.
    EXPECT_EQ(player.Read("commentText"), "");
}

TEST_F(RoomTest, FavouriteIsChosenInRoomOrProfile) {
    EnterRoom();
    EXPECT_EQ(ProfileDataWrapper::TutorialMap().size(), 9) << "one for each member, though some have two pictures";
    const auto chooseMember = [&](int index) {
        EXPECT_TRUE(Press("btnFavorite"));
        ASSERT_TRUE(Until([] { return Popup::Focused(); }));
        player.Run(0.5);
        const auto& param = Popup::Focused()->GetParam<SelectFavoriteMemberParam>();
        // Chooses the member through the popup's callback, by index, instead of searching for a
        // tile to touch. OK then confirms the choice.
        param.selectCallback(*Popup::Focused(), index);
        EXPECT_TRUE(Press("btnOk"));
    };
    ASSERT_EQ(ValueOf(UserControl::ChangeProfile(28)), 1000);  // the popup doesn't offer this profile picture
    ASSERT_TRUE(Press("btnFavorite") && Press("btnClose") && HasNoPopup()) << "no member is selected";
    ASSERT_EQ(ValueOf(UserControl::ChangeProfile(1)), 1000);

    chooseMember(2);
    EXPECT_TRUE(HasNoPopup());
    const int64_t chosenCode = ProfileDataWrapper::TutorialMap()[2]->Code();
    EXPECT_EQ(UserControl::ProfileCode(), chosenCode);
    player.SaveScreenshot("room_choice");

    const auto configCode = int64_t(GameConfig::TAIWAN_IS_OPEN);
    // Changes the stored record in place, which affects what OK does from here on. Before this,
    // the popup changed the favourite itself; with false, it opens the profile screen and leaves
    // the old picture.
    network::Storage<int64_t, GameConfigData>::Find(configCode)->booleanValue = false;
    chooseMember(3);
    EXPECT_TRUE(Reaches(SCENE_TYPE::Profile)) << "all pictures are on the profile screen";
    EXPECT_EQ(UserControl::ProfileCode(), chosenCode);
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(RoomTest, MissingRecordsShowNoDate) {
    StatisticsPopup::Param param;
    // Each entry has a date, but only the first has a count. The others must show "-" instead, so
    // the date alone isn't enough.
    param.cellParams = {{.type = StatisticsType::AccruePlayCount, .count = 1'234'567, .updatedTime = {2027, 3, 4}},
                        {.type = StatisticsType::AccrueFullCombo, .updatedTime = {2027, 3, 4}},
                        {.type = StatisticsType::BestScore, .updatedTime = {2027, 3, 4}},
                        {.type = StatisticsType::HighestCardLevel, .updatedTime = {2027, 3, 4}}};
    Popup::Open(StatisticsPopup::layout, param);
    player.Run(0.5);
    std::string dates;
    for (int i = 0; i < 5; ++i) {
        auto* cell = player.scene.root.Find("cellViews[" + std::to_string(i) + "]");
        if (cell->isActive()) dates += cell->Find("updateTime")->Get<host::Text>()->text + "|";
    }
    EXPECT_EQ(dates, "2027/3/4|-|-|-|");
    EXPECT_EQ(player.Read("count"), "1,234,567");
}

TEST_F(RoomTest, ChatFollowsNewLinesUnlessScrolledUp) {
    EnterRoom();
    auto& chat = *player.scene.root.Find("chatView")->Get<MyRoomChatView>();
    auto& list = *chat.object().Find("scroller")->Get<host::List>();
    int count = 0;
    chat.Initialize();
    chat.SetData(1.5f, [&](MyRoomChatCellView& cell) -> std::optional<MyRoomChatView::Param> {
        if (count == 8) return std::nullopt;
        const auto type = count % 2 ? ChatType::Speech : ChatType::Notice;
        const std::string text = "line " + std::to_string(count++);
        return MyRoomChatView::Param{type, text, cell.SetData(type, text)};
    });
    EXPECT_EQ(list.count(), 1);
    player.Run(1.6);
    EXPECT_EQ(list.count(), 2);
    MessagePopup::Param param;
    param.message = "?";
    Popup::Open("Popup_Notice_1Btn", param);
    player.Run(3);
    EXPECT_EQ(list.count(), 2) << "no new lines appear while a popup is open";
    // At one line per 1.5 seconds, 7.5 seconds bring about five more. That overfills the view but
    // leaves a line of the eight for the last check.
    Popup::CloseAll(true), player.Run(7.5);
    player.SaveScreenshot("room_chat");
    EXPECT_GT(list.MaxPosition(), 0);
    EXPECT_NEAR(list.Position(), list.MaxPosition(), 1);
    // A further line is due within 1.6 seconds. Without one, the position would stay at 0 in any
    // case and the check would prove nothing.
    list.SetPosition(0), player.Run(1.6);
    EXPECT_EQ(list.Position(), 0) << "must not scroll while the player reads earlier lines";
}

}
