#include "app/journey/journey.h"
#include "state/events/collect_event_control.h"
#include "support/faulty_proxy.h"

namespace velmorine {
namespace {

using Fault = FaultyProxy::Fault;

struct FailedRequestsTest : Journey {  // a player with plenty of currency
    FailedRequestsTest() : Journey(true) {}

    struct Belongings {
        int diamonds, headphones, tickets, cards, eventItems;
        bool operator==(const Belongings&) const = default;
        friend void PrintTo(const Belongings& belongings, std::ostream* out) {
            *out << belongings.diamonds << " diamonds, " << belongings.headphones << " headphones, "
                 << belongings.tickets << " tickets, " << belongings.cards << " cards, " << belongings.eventItems
                 << " event items";
        }
    };
    static Belongings CurrentBelongings() {
        return {UserControl::Diamond(), UserControl::Headphone(), UserControl::VideoWatchItem(),
                InventoryControl::CardCount(), CollectEventControl::CollectEventItem()};
    }
    // Closes all popups and leaves one screen after another, until the lobby is open.
    bool ReturnsToLobby() {
        for (int closedScreens = 0; closedScreens < 9; ++closedScreens) {
            if (!ClosesAllPopups()) return false;
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Title)) return ReachesLobby();
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return true;
            // Leaves a paused or failed song through its menu, and any other screen with the back key.
            if (!player.Press("OnClickSelectMusic")) player.PressKey(host::Key::Escape);
            player.Run(1);
        }
        return Fails("can't return to the lobby");
    }
    FaultyProxy proxy;
};

}

// Each purchase fails once, in most cases because the response is lost. Whatever the player does next, they must be
// charged exactly once for what they received, or not at all.
TEST_F(FailedRequestsTest, NeverCostTwice) {
    ASSERT_TRUE(ReachesLobby());
    const struct {
        const char* method;
        Fault fault;
        // Button to press in the error popup; OK retries if there is also a cancel button.
        const char* choice;
        std::vector<const char*> buttons;  // buttons to press, starting in the lobby
        Belongings change;
    } cases[] = {
        {"videoStart", Fault::ResponseLost, "btnOk", {"OnReady", "LiveButton", "selectButton"}, {.tickets = -1}},
        {"buyCardPack",
         Fault::ResponseLost,
         "btnOk",
         {"btnGocha", "TabCardPack", "OnBuy", "btnOk"},
         {.diamonds = -40, .cards = 1}},
        {"buyHeadphone",
         Fault::ResponseLost,
         "btnCancel",
         {"btnStore", "TabHeadphone", "OnBuy", "btnOk"},
         {.diamonds = -12, .headphones = 10}},
        {"playGotcha", Fault::Rejected, "btnOk", {"collectEventView", "btnOpen", "btnOk"}, {}},
    };
    for (const auto& testCase : cases) {
        SCOPED_TRACE(testCase.method);
        const Belongings previousBelongings = CurrentBelongings();
        bool hasFailed = false;
        proxy.SetFault([&](const std::string& method) {
            return method == testCase.method && !std::exchange(hasFailed, true) ? testCase.fault : Fault::None;
        });
        for (const char* button : testCase.buttons) ASSERT_TRUE(Press(button)) << button;
        ASSERT_TRUE(Until([] { return Client::isPaused() && Popup::Focused(); })) << "an error popup appears";
        player.Run(0.5), player.SaveScreenshot(std::string("trouble_") + testCase.method);
        ASSERT_TRUE(Press(testCase.choice));
        ASSERT_TRUE(ReturnsToLobby());
        ExpectServerAgrees();
        const Belongings newBelongings = CurrentBelongings(), &change = testCase.change;
        EXPECT_EQ(
            newBelongings,
            (Belongings{previousBelongings.diamonds + change.diamonds,
                        previousBelongings.headphones + change.headphones, previousBelongings.tickets + change.tickets,
                        previousBelongings.cards + change.cards, previousBelongings.eventItems + change.eventItems}));
    }
}

}
