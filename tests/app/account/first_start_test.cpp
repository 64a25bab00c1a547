#include "app/account/newcomer.h"

namespace velmorine {
namespace {

struct FirstStartTest : GameTest {
    FirstStartTest() { Preferences::DeleteAll(); }
    Newcomer newcomer{*this};

    void Kill() {  // what is not on the disk by now is lost
        Preferences::Load();
        Restart::Open();
        player.Run(0.6);
    }
};

}

TEST_F(FirstStartTest, LeadsAStrangerToTheLobby) {
    Startup::Load();
    const double begin = host::Clock::now;
    for (const char* stage : {"Popup_Language", "Popup_TermsAndPolicy", "calibration", "title", "Popup_Entry_Nickname",
                              "Popup_SelectFavoriteMember", "lobby"}) {
        const std::string way = newcomer.GoUntil(stage);
        if (newcomer.Asked() != stage) player.TakePicture("first_start_stuck");
        ASSERT_EQ(newcomer.Asked(), stage) << way << int(SceneControl::CurrentSceneId()) << log.lines;
        player.TakePicture(std::string("first_start_") + stage);
        if (Popup::Focused()) EXPECT_FALSE(IsSeen("loadBase")) << "behind " << stage;
        if (stage != std::string("Popup_Entry_Nickname")) continue;
        player.Stroke(host::Key::Escape);
        EXPECT_EQ(newcomer.GoUntil(stage), "title ") << "who turns back may go on";
    }
    EXPECT_LT(host::Clock::now - begin, 120) << "of three minutes; the rest is the player's own";
    EXPECT_EQ(UserControl::Nickname(), "Maren");
    EXPECT_GE(UserControl::ProfileCode(), 0);
    EXPECT_EQ(Complaints(), "");
}

// Each stage is left by a kill, and then by its answer; a stage that is done is not asked for again.
TEST_F(FirstStartTest, GoesOnWhereverItWasKilled) {
    Startup::Load();
    const struct {
        const char *stage, *again;  // and all that is asked anew after it was killed there
    } stages[] = {
        {"Popup_Language", ""}, {"Popup_TermsAndPolicy", "Popup_Language "}, {"calibration", "Popup_Language "},
        {"title", ""},          {"Popup_Entry_Nickname", "title "},          {"Popup_SelectFavoriteMember", "title "},
    };
    std::string account;
    for (auto& [stage, again] : stages) {
        SCOPED_TRACE(stage);
        newcomer.GoUntil(stage);
        ASSERT_EQ(newcomer.Asked(), stage) << log.lines;
        Kill();
        EXPECT_EQ(newcomer.GoUntil(stage), again);
        if (!account.empty()) EXPECT_EQ(LoginControl::AccountCode.Get(), account) << "two accounts";
        account = LoginControl::AccountCode;
    }
    newcomer.GoUntil("lobby");
    EXPECT_EQ(LoginControl::AccountCode.Get(), account);
    EXPECT_EQ(UserControl::Nickname(), "Maren");

    Restart::Open();
    player.Run(10 / 60.);  // in which the old life ends
    const double begin = host::Clock::now;
    ASSERT_TRUE(ReachesTitle());
    EXPECT_LT(host::Clock::now - begin, 2) << "until it can be touched";
    EXPECT_EQ(newcomer.GoUntil("lobby"), "title ") << "one touch";
}

}
