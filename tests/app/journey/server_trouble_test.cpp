#include "app/journey/journey.h"
#include "state/events/collect_event_control.h"
#include "support/faulty_proxy.h"

namespace velmorine {
namespace {

using Fault = FaultyProxy::Fault;

struct ServerTroubleTest : Journey {  // a player with plenty of currency
    ServerTroubleTest() : Journey(true) {}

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
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Title)) return Arrives();
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return true;
            // Leaves a paused or failed song through its menu, and any other screen with the back key.
            if (!player.Press("OnClickSelectMusic")) player.Stroke(host::Key::Escape);
            player.Run(1);
        }
        return Fails("can't return to the lobby");
    }
    FaultyProxy proxy;
};

}

// Each purchase fails once, in most cases because the response is lost. Whatever the player does next, they must be
// charged exactly once for what they received, or not at all.
TEST_F(ServerTroubleTest, FailedRequestsNeverCostTwice) {
    ASSERT_TRUE(Arrives());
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
    for (const auto& each : cases) {
        SCOPED_TRACE(each.method);
        const Belongings before = CurrentBelongings();
        bool hasFailed = false;
        proxy.SetFault([&](const std::string& method) {
            return method == each.method && !std::exchange(hasFailed, true) ? each.fault : Fault::None;
        });
        for (const char* button : each.buttons) ASSERT_TRUE(Press(button)) << button;
        ASSERT_TRUE(Until([] { return Client::isPaused() && Popup::Focused(); })) << "an error popup appears";
        player.Run(0.5), player.SaveScreenshot(std::string("trouble_") + each.method);
        ASSERT_TRUE(Press(each.choice));
        ASSERT_TRUE(ReturnsToLobby());
        ExpectServerAgrees();
        const Belongings after = CurrentBelongings(), &change = each.change;
        EXPECT_EQ(after, (Belongings{before.diamonds + change.diamonds, before.headphones + change.headphones,
                                     before.tickets + change.tickets, before.cards + change.cards,
                                     before.eventItems + change.eventItems}));
    }
}

}
