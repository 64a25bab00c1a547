/*
 * Plays through two risky moments of an account's life. The first test moves an account to a
 * device that has forgotten it, with an unknown code and a wrong password on the way. The second
 * restarts the game at various moments after a newcomer reaches the lobby and checks that the
 * first cards were given once. Both wait for the title or a popup before they act, since the game
 * answers over several frames.
 */
#include "app/account/newcomer.h"
#include "masterdata/player/user_control.h"
#include "shell/popup/input_popup.h"
#include "state/cards/inventory_control.h"

namespace velmorine {

namespace fs = std::filesystem;

// Simulates another device: deletes the preferences and stored credentials, but keeps the server's data.
static void ForgetPlayer() {
    Preferences::DeleteAll(), Preferences::Save();
    fs::remove_all(Folders::persistent + "private");
    // These values are set after the deletion, so that it can't erase them.
    LocaleControl::SetLanguageBuiltInType(Language::English);
    LoginControl::IsFinishedTutorialSkip = true, LoginControl::TermsAndPolicyVersion = 1000;
}

TEST_F(GameTest, TransfersAccountFromAnotherDevice) {
    Startup::Load();
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    const int64_t movedId = UserControl::ObjectId();
    ASSERT_EQ(ValueOf(LoginControl::IssueTransferTicket("correct1")), 1000);
    // Copied before ForgetPlayer wipes the device, because the code has to be typed in afterwards.
    const std::string code = LoginControl::TransferCode;

    ForgetPlayer();
    Restart::Open();
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    const int64_t guestId = UserControl::ObjectId();
    // Proves that the device has really forgotten the player. Otherwise the final check would pass
    // without any transfer.
    ASSERT_NE(guestId, movedId);
    player.Run(1);
    EXPECT_TRUE(player.Press("transferButton"));
    // Waits until the form is open and nothing is loading, then submits both fields. A failed
    // ASSERT leaves only this lambda, and the test goes on after the call.
    const auto enterCode = [&](const std::string& code, const std::string& password) {
        ASSERT_TRUE(Until([this] { return IsVisible("Popup_Transfer") && !LoadingIndicator::IsActive(); }));
        player.Run(0.5);
        auto& popup = dynamic_cast<InputPopup&>(*Popup::Focused());
        popup.SetInputString(0, code), popup.SetInputString(1, password);
        EXPECT_TRUE(player.Press("btnOk"));
        player.Run(0.5);
    };
    enterCode("000000000000", "correct1");
    ASSERT_TRUE(Until([this] { return IsVisible("Popup_Notice_1Btn"); })) << log.lines;
    player.Run(0.5);
    player.SaveScreenshot("transfer_unknown_code");
    const auto& notice = dynamic_cast<MessagePopup&>(*Popup::Focused()).GetParam<MessagePopup::Param>();
    EXPECT_NE(notice.message.find(Folders::persistent), std::string::npos) << "it names the folder to copy instead";
    EXPECT_TRUE(player.Press("btnOk"));
    // A wrong password brings the form back and keeps the guest signed in. It must not use up the
    // code, which is entered again below with the right password.
    enterCode(code, "guessed1");
    ASSERT_TRUE(Until([this] { return IsVisible("Popup_Transfer") && !LoadingIndicator::IsActive(); }));
    player.Run(0.5);
    player.SaveScreenshot("transfer_wrong_password");
    EXPECT_EQ(UserControl::ObjectId(), guestId);
    enterCode(code, "correct1");
    ASSERT_TRUE(Until([this] { return IsVisible("Popup_Notice_1Btn"); })) << log.lines;
    player.Run(0.5);
    player.SaveScreenshot("transfer_done");
    EXPECT_TRUE(player.Press("btnOk"));
    // Closing the notice restarts the game, and the moved account is checked only after the title
    // has loaded again.
    ASSERT_TRUE(Until([] { return Restart::IsRestarting; }));
    player.Run(0.5);
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    EXPECT_EQ(UserControl::ObjectId(), movedId);
}

// A new player receives their first cards only once, even if the game is killed in the meantime.
TEST_F(GameTest, GivesFirstCardsOnlyOnce) {
    Newcomer newcomer{*this};
    Startup::Load();
    // Each round interrupts the game a little later after the lobby opens, from at once to one
    // second.
    for (const double seconds : {0., 0.02, 0.05, 0.2, 1.}) {
        newcomer.GoUntil("lobby");
        player.Run(seconds);
        // Reads the preferences back from storage, so that changes the game hasn't saved are lost,
        // as they would be if it were killed.
        Preferences::Load();
        Restart::Open();
        player.Run(0.5);
    }
    newcomer.GoUntil("lobby");
    ASSERT_TRUE(Until([] { return UserControl::TutorialStep() == TutorialStep::Reward; })) << log.lines;
    // Refreshes the player and the cards from the server, so that the counts below don't come from
    // the game's memory.
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(ValueOf(InventoryControl::GetCardList(UserControl::ObjectId())), 1000);
    InventoryControl::Open();
    EXPECT_EQ(InventoryControl::CardCount(), 6);
    EXPECT_LT(UserControl::FreeDiamond(), 500) << "includes the 200 that come with the cards";
}

}
