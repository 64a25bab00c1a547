/*
 * Plays the game as a new player from the first launch to the lobby, then checks what survives
 * kills, lost preferences and a changed system language. Newcomer::GoUntil plays up to a stage and
 * returns the stages it passed, each followed by a space, which the tests compare with the
 * expected path. Restarts happen inside the test process, so preferences and environment variables
 * must be set before Restart::Open.
 */
#include "app/account/newcomer.h"
#include "shell/popup/message_popup.h"
#include "state/account/credentials.h"

#include <fstream>

namespace velmorine {
namespace {

// Deletes the preferences first, so each test begins as a new player.
struct FirstStartTest : GameTest {
    FirstStartTest() { Preferences::DeleteAll(); }
    Newcomer newcomer{*this};

    void Kill() {  // restarts the game; preferences that weren't saved are lost
        Preferences::Load();
        Restart::Open();
        player.Run(0.6);
    }
};

}

TEST_F(FirstStartTest, LeadsNewPlayerToLobby) {
    Startup::Load();
    const double startTime = host::Clock::now;
    for (const char* stage : {"Popup_Language", "Popup_TermsAndPolicy", "calibration", "title", "Popup_Entry_Nickname",
                              "Popup_SelectFavoriteMember", "lobby"}) {
        const std::string steps = newcomer.GoUntil(stage);
        if (newcomer.CurrentStep() != stage) player.SaveScreenshot("first_start_stuck");
        ASSERT_EQ(newcomer.CurrentStep(), stage) << steps << int(SceneControl::CurrentSceneId()) << log.lines;
        player.SaveScreenshot(std::string("first_start_") + stage);
        if (Popup::Focused()) EXPECT_FALSE(IsVisible("loadBase")) << "visible behind " << stage;
        // Converted to a string because comparing two character pointers would compare addresses.
        // The steps below are only for the nickname popup: Escape leads back to the title, from
        // where the popup must be reachable again.
        if (stage != std::string("Popup_Entry_Nickname")) continue;
        player.PressKey(host::Key::Escape);
        EXPECT_EQ(newcomer.GoUntil(stage), "title ") << "the player can continue after going back";
    }
    EXPECT_LT(host::Clock::now - startTime, 120) << "leaves a minute of three for the player's own input";
    EXPECT_EQ(UserControl::Nickname(), "Maren");
    EXPECT_GE(UserControl::ProfileCode(), 0);
    EXPECT_EQ(LoggedErrors(), "");
}

// Kills the game once at each stage, before the player responds. After the restart, the game continues from that stage,
// repeating at most one earlier stage.
TEST_F(FirstStartTest, ContinuesAfterKillAtAnyStage) {
    Startup::Load();
    // A kill at the terms popup, for example, brings the player back to the language popup, so
    // GoUntil passes "Popup_Language " again. An empty string means that the game resumes at the
    // same stage.
    const struct {
        const char *stage, *repeatedSteps;  // `repeatedSteps`: earlier stages that the game repeats after a kill
    } stages[] = {
        {"Popup_Language", ""}, {"Popup_TermsAndPolicy", "Popup_Language "}, {"calibration", "Popup_Language "},
        {"title", ""},          {"Popup_Entry_Nickname", "title "},          {"Popup_SelectFavoriteMember", "title "},
    };
    std::string account;
    for (auto& [stage, repeatedSteps] : stages) {
        SCOPED_TRACE(stage);
        newcomer.GoUntil(stage);
        ASSERT_EQ(newcomer.CurrentStep(), stage) << log.lines;
        Kill();
        EXPECT_EQ(newcomer.GoUntil(stage), repeatedSteps);
        // Skipped until a pass has recorded an account. From then on, each restart must keep it.
        if (!account.empty()) EXPECT_EQ(LoginControl::AccountCode.Get(), account) << "a second account was created";
        account = LoginControl::AccountCode;
    }
    newcomer.GoUntil("lobby");
    EXPECT_EQ(LoginControl::AccountCode.Get(), account);
    EXPECT_EQ(UserControl::Nickname(), "Maren");

    Restart::Open();
    // The decimal point matters: 10 / 60 would be an integer division and give 0. The clock is
    // read after this wait, so the time limit covers only the loading.
    player.Run(10 / 60.);  // until the restart begins to load the game
    const double startTime = host::Clock::now;
    ASSERT_TRUE(ReachesTitle());
    EXPECT_LT(host::Clock::now - startTime, 2) << "until the title screen can be touched";
    EXPECT_EQ(newcomer.GoUntil("lobby"), "title ") << "a single touch is enough";
}

// New players see the system's language, or English if the game doesn't support it.
TEST_F(FirstStartTest, UsesSystemLanguageUntilPlayerChooses) {
    // Without a server, the game ends up at an error popup, whose message shows the language in
    // use.
    LoseServer();
    Startup::Load();
    const struct {
        const char *systemLocale, *warningImage, *messagePart;
    } cases[] = {{"fr_FR.UTF-8", "splash/attention_en", "the server"},
                 {"ja_JP.UTF-8", "splash/attention_ja", "サーバー"},
                 {"ko_KR.UTF-8", "splash/attention_ko", "서버"}};
    for (auto& [systemLocale, warningImage, messagePart] : cases) {
        setenv("LANG", systemLocale, 1);
        // A language stored by an earlier case would otherwise take part in the choice.
        Preferences::DeleteAll();
        Restart::Open(), player.Run(0.6);
        EXPECT_EQ(player.scene.root.Find("attentionImage")->Get<host::Image>()->artName, warningImage) << systemLocale;
        ASSERT_TRUE(Until([] { return Popup::Focused(); })) << log.lines;
        const std::string message = dynamic_cast<MessagePopup&>(*Popup::Focused()).MessageString();
        EXPECT_NE(message.find(messagePart), message.npos) << systemLocale << ": " << message;
    }
    // The environment belongs to the whole process, so the Korean locale would otherwise stay set
    // for later tests.
    setenv("LANG", "C.UTF-8", 1);
}

TEST_F(GameTest, KeepsAccountWhenSettingsAreLost) {
    Newcomer newcomer{*this};
    const std::string file = Folders::persistent + "preferences.json";
    // Without `settings`, the file is missing altogether. Only intact settings that name no
    // account may lead to a different one; damaged or missing settings must not.
    const struct {
        const char* description;
        std::optional<std::string> settings;
        bool keepsAccount = true;
    } cases[] = {{"no settings", {}},
                 {"damaged settings", R"({"vjckkjd": "a)"},
                 {"settings without an account", "{}", false},
                 {"settings from before the data folder was copied here", R"({"vjckkjd": "former"})"}};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle()) << log.lines;
    // The server doesn't know this account, although it was saved last.
    ASSERT_TRUE(Credentials::Save({.provider = LoginControl::Auth, .userID = "former", .localPassword = "12345678"}));
    for (auto& [description, settings, keepsAccount] : cases) {
        SCOPED_TRACE(description);
        // Read again in each pass, because the third case changes the account. The fourth is
        // compared with that new one.
        const int64_t previousId = UserControl::ObjectId();
        std::filesystem::remove(file);
        // The temporary stream closes at the end of this statement, so the file is complete before
        // Preferences::Load reads it.
        if (settings) std::ofstream(file) << *settings;
        Preferences::Load();
        Restart::Open(), player.Run(0.6);
        newcomer.GoUntil("title");
        ASSERT_EQ(newcomer.CurrentStep(), "title") << log.lines;
        EXPECT_EQ(UserControl::ObjectId() == previousId, keepsAccount);
    }

    // The server is shut down before its folder is deleted, and the new one starts without the old
    // accounts. The game still has its saved credentials, which this server doesn't know, so it
    // has to ask the player.
    servers.reset(), std::filesystem::remove_all(Folders::persistent + "server"), servers.emplace();
    std::filesystem::remove(file), Preferences::Load();
    Restart::Open(), player.Run(0.6);
    newcomer.GoUntil("Popup_Exception_2Btn");
    EXPECT_EQ(newcomer.CurrentStep(), "Popup_Exception_2Btn")
        << "an unknown account must not be replaced without asking";
}

}
