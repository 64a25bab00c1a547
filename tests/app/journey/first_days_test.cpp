#include "app/journey/journey.h"
#include "shared_ui/web/webview_manager.h"
#include "support/fake_web_view.h"

#include <fmt/ranges.h>

namespace velmorine {
namespace {

// A new player who accepts gifts and closes popups.
struct FirstDaysTest : Journey {
    FirstDaysTest() {
        FakeWebView::Install();
        TutorialHelpTunables::isShown = true;
    }
    ~FirstDaysTest() override { host::Service<host::WebView>() = std::make_unique<host::WebView>(); }

    std::string Asked() {  // the popup that must be closed, or "news"; empty if there is none
        if (WebviewManager::IsShow()) return "news";
        const Popup* popup = LoadingIndicator::IsActive() ? nullptr : Popup::Focused();
        const std::string name = popup && !popup->IsClosing() ? popup->object().name : "";
        return name == "Popup_Gacha" ? "" : name;  // an animation that ends by itself
    }
    void Answer(const std::string& asked) {
        if (asked == "news") return void(player.Press("today"));   // hides the news until tomorrow
        for (const char* button : {"OnBuy", "btnOk", "btnClose"})  // "OnBuy" takes a gift
            if (player.Press(button)) return;
        player.Flick({568, 320}, {568, 320});
    }
    // Closes all popups until `isFree` returns true and none has appeared for three seconds. Returns the popups' names.
    std::vector<std::string> Presses(std::function<bool()> isFree) {
        std::vector<std::string> all;
        for (double quiet = 0; quiet < 3 || !isFree(); quiet += 0.5) {
            player.Run(0.5);
            const std::string asked = Asked();
            if (LoadingIndicator::IsActive() || Popup::Focused() || !asked.empty()) quiet = 0;
            if (asked.empty()) continue;
            player.Run(3);  // until all animations have ended
            if (Asked() != asked) continue;
            player.SaveScreenshot(fmt::format("first_days_{:02}_{}", ++pictures, asked));
            Answer(asked), all.push_back(asked);
            if (all.size() > 40) return ADD_FAILURE() << "more than 40 popups", all;
        }
        return all;
    }
    std::vector<std::string> Arrives() {
        EXPECT_EQ(newcomer.GoUntil("lobby").find("nothing"), std::string::npos) << log.lines;
        return Presses([] { return true; });
    }
    // Plays a song. Returns the names of the popups that appear before the player can leave the result screen.
    std::vector<std::string> Plays() {
        TutorialHelpTunables::isShown = false;
        EXPECT_TRUE(Press("OnReady") && Press("DecisionButton") && Press("startButton") && Musician(*this).Plays());
        return Presses([this] { return IsSeen("ways"); });
    }
    std::vector<std::string> Leaves() {
        EXPECT_TRUE(Press("btnExit") && Reaches(SCENE_TYPE::SelectMusic));
        EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
        return Presses([] { return true; });
    }
    int pictures = 0;
};

}

// Starts on the 28th, a day with many popups: the calendar has a gift package, and several events are running.
TEST_F(FirstDaysTest, BringGiftsWithFewPopups) {
    now += 16 * day;
    SwitchToNewDevice();
    const auto expect = [](const std::vector<std::string>& presses, size_t most) {
        EXPECT_LE(presses.size(), most) << fmt::format("{}", fmt::join(presses, " "));
    };
    expect(Arrives(), 10);
    expect(Plays(), 6);
    const int diamonds = UserControl::Diamond();
    expect(Leaves(), 2);
    EXPECT_GT(UserControl::Diamond(), diamonds) << "the first song brings a gift, which takes two presses";
    for (const int today : {2, 3}) {
        SCOPED_TRACE(today);
        now += day, Restart::Open(), player.Run(0.5);
        const auto greetings = Arrives();
        expect(greetings, 8);
        EXPECT_FALSE(greetings.empty());
    }
}

}
