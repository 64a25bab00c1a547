/*
 * Tests how the popups for achievements and ranks react when the server refuses a claim or reports
 * outdated data. The server's replies are prepared in advance with Answer(), in the order of the
 * requests that will use them, and then a button is pressed. After each step, the type of the
 * focused popup tells where the player has ended up. The callback given on opening collects the
 * results in a string, which shows that a popup reported its end exactly once.
 */
#include "app/game_test.h"
#include "records/read_rows.h"
#include "screens/profile/missions/register.h"
#include "screens/profile/missions/user_advancement_popup.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shared_ui/rewards/reward_popup.h"
#include "shell/presenter/presenter_factory.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/rewards/provide_control.h"
#include "support/served_ui.h"
#include "wire/response_code.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

struct ClaimsTest : ServedUiTest {
    ClaimsTest() {
        RegisterMissions(), ProvideControl::Open();
        // Achievements 1 and 2 share an order index and need values of 10 and 30. The one with
        // code 6 has a period that ended long ago. The rows must be stored before the wrapper
        // below is opened.
        network::Storage<int64_t, AchievementData>::Open(
            *ReadRows<AchievementData>("a test", R"([{"code":1,"orderIndex":1,"value":10},
                {"code":2,"orderIndex":1,"value":30},{"code":6,"orderIndex":2,"value":1,"startAt":1,"endAt":2}])"),
            "Asset");
        AchievementDataWrapper::Open();
    }
    ~ClaimsTest() override {
        // The popups go first, with some time to disappear, because they use the data that is
        // closed afterwards.
        Popup::CloseAll(true), player.Run(0.5);
        AchievementControl::Close(), AdvancementControl::Close(), ProvideControl::Close();
        AchievementDataWrapper::Close(), PresenterFactory::Clear();
    }
    void Open(Presenter type) {
        PresenterFactory::Open(type, {}, [this](auto& result) { results += result.isOk ? "ok " : "no "; });
        player.Run(1);
    }
    template <class T> bool LeadsTo(const char* button) {
        Press(button, 2);
        return Sees<T>();
    }
    // The cast gives null if no popup is focused, so a false result for the base class Popup means
    // that none is left.
    template <class T> static bool Sees() { return dynamic_cast<T*>(Popup::Focused()); }
    static constexpr auto reward = R"([{"item":2,"quantity":5}])";
    std::string results;
};

TEST_F(ClaimsTest, OutdatedAchievementsAreReloadedWithOneNotice) {
    const auto list = R"([{"achievementCode":1,"value":12},{"achievementCode":6,"value":0}])";
    // The first reply says that the achievements are outdated, and the second one serves the
    // reload that follows.
    Answer(ResponseCode::NEED_ACHIEVEMENT_REFRESH), Answer(1000, list);
    Open(Presenter::Achievement);
    EXPECT_TRUE(Sees<MessagePopup>()) << "one achievement has expired";
    // The reloaded list still contains the expired achievement. The popup must open anyway instead
    // of showing the notice again and again.
    Answer(1000, list);  // the server's clock is behind, so it returns the same list again
    EXPECT_TRUE(LeadsTo<AchievementPopup>("btnOk"));

    Answer(ResponseCode::ARLEADY_REWARD_ACHIEVEMENT);
    EXPECT_TRUE(LeadsTo<MessagePopup>("receive"));
    EXPECT_TRUE(LeadsTo<AchievementPopup>("btnOk"));
    Answer(ResponseCode::NEED_ACHIEVEMENT_REFRESH);
    EXPECT_TRUE(LeadsTo<MessagePopup>("receive"));
    Answer(1000, list);
    EXPECT_TRUE(LeadsTo<AchievementPopup>("btnOk"));

    const int previousDiamonds = UserControl::Diamond();
    // The doubled braces are literal ones for fmt, and the single pair is replaced by the reward.
    Answer(1000, fmt::format(R"({{"achievementCode":2,"value":12,"reward":{}}})", reward));
    EXPECT_TRUE(LeadsTo<RewardPopup>("receive"));
    EXPECT_TRUE(LeadsTo<AchievementPopup>("btnOk"));
    // The claim moves on to achievement 2: the 12 comes from the reply and the 30 from the stored
    // row.
    EXPECT_EQ(player.Read("number"), "12 / 30");
    EXPECT_EQ(UserControl::Diamond(), previousDiamonds + 5);
    EXPECT_FALSE(LeadsTo<Popup>("btnClose"));
    EXPECT_EQ(results, "ok ");
}

TEST_F(ClaimsTest, NextRankIsAvailableAfterRejection) {
    // Three ranks are complete, so the next one can be claimed.
    Answer(1000, R"([{"num":0,"isComplete":true},{"num":1,"isComplete":true},{"num":2,"isComplete":true}])");
    Open(Presenter::UserAdvancement);
    Answer(ResponseCode::NOT_ENOUGH_DIAMOND);
    // The refusal must lead back to a popup whose button still works, because the same button is
    // pressed again for the successful claim.
    EXPECT_TRUE(LeadsTo<UserAdvancementPopup>("btnOk"));
    Answer(1000, reward);
    EXPECT_TRUE(LeadsTo<RewardPopup>("btnOk"));
    EXPECT_FALSE(LeadsTo<Popup>("btnOk"));
    // The refused attempt adds no "no " to the results; only the final success is reported.
    EXPECT_EQ(results, "ok ");
}

}
