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

    std::string CurrentPrompt() {  // the name of the popup to close, or "news"; empty if there is none
        if (WebviewManager::IsShow()) return "news";
        const Popup* popup = LoadingIndicator::IsActive() ? nullptr : Popup::Focused();
        const std::string name = popup && !popup->IsClosing() ? popup->object().name : "";
        return name == "Popup_Gacha" ? "" : name;  // an animation that ends by itself
    }
    void ClosePrompt(const std::string& prompt) {
        if (prompt == "news") return void(player.Press("today"));  // hides the news until tomorrow
        for (const char* button : {"OnBuy", "btnOk", "btnClose"})  // "OnBuy" takes a gift
            if (player.Press(button)) return;
        player.Flick({568, 320}, {568, 320});
    }
    // Closes popups until `isFree` returns true and no popup has appeared for three seconds. Returns their names.
    std::vector<std::string> ClosePrompts(std::function<bool()> isFree) {
        std::vector<std::string> closedPrompts;
        for (double quietSeconds = 0; quietSeconds < 3 || !isFree(); quietSeconds += 0.5) {
            player.Run(0.5);
            const std::string prompt = CurrentPrompt();
            if (LoadingIndicator::IsActive() || Popup::Focused() || !prompt.empty()) quietSeconds = 0;
            if (prompt.empty()) continue;
            player.Run(3);  // gives animations time to end
            if (CurrentPrompt() != prompt) continue;
            player.SaveScreenshot(fmt::format("first_days_{:02}_{}", ++screenshotCount, prompt));
            ClosePrompt(prompt), closedPrompts.push_back(prompt);
            if (closedPrompts.size() > 40) return ADD_FAILURE() << "more than 40 popups", closedPrompts;
        }
        return closedPrompts;
    }
    std::vector<std::string> EnterLobby() {
        EXPECT_EQ(newcomer.GoUntil("lobby").find("nothing"), std::string::npos) << log.lines;
        return ClosePrompts([] { return true; });
    }
    // Plays a song. Returns the names of the popups that appear before the player can leave the result screen.
    std::vector<std::string> PlaySong() {
        TutorialHelpTunables::isShown = false;
        EXPECT_TRUE(Press("OnReady") && Press("DecisionButton") && Press("startButton") && Musician(*this).Plays());
        return ClosePrompts([this] { return IsVisible("ways"); });
    }
    std::vector<std::string> ReturnToLobby() {
        EXPECT_TRUE(Press("btnExit") && Reaches(SCENE_TYPE::SelectMusic));
        EXPECT_TRUE(GoesBackTo(SCENE_TYPE::Lobby));
        return ClosePrompts([] { return true; });
    }
    int screenshotCount = 0;
};

}

// Starts on the 28th, a day with many popups: the calendar has a gift package, and several events are running.
TEST_F(FirstDaysTest, BringGiftsWithFewPopups) {
    now += 16 * day;
    SwitchToNewDevice();
    const auto expectAtMost = [](const std::vector<std::string>& prompts, size_t maxCount) {
        EXPECT_LE(prompts.size(), maxCount) << fmt::format("{}", fmt::join(prompts, " "));
    };
    expectAtMost(EnterLobby(), 10);
    expectAtMost(PlaySong(), 6);
    const int diamonds = UserControl::Diamond();
    expectAtMost(ReturnToLobby(), 2);
    EXPECT_GT(UserControl::Diamond(), diamonds) << "the first song brings a gift, which takes two presses";
    for (const int today : {2, 3}) {
        SCOPED_TRACE(today);
        now += day, Restart::Open(), player.Run(0.5);
        const auto dailyPrompts = EnterLobby();
        expectAtMost(dailyPrompts, 8);
        EXPECT_FALSE(dailyPrompts.empty());
    }
}

}
