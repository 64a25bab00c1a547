#include "app/journey/journey.h"
#include "state/events/collect_event_control.h"
#include "support/unsteady_line.h"

namespace velmorine {
namespace {

using Fault = UnsteadyLine::Fault;

struct ServerTroubleTest : Journey {  // a player who can afford everything
    ServerTroubleTest() : Journey(true) {}

    struct Has {
        int diamonds, headphones, tickets, cards, eventItems;
        bool operator==(const Has&) const = default;
        friend void PrintTo(const Has& has, std::ostream* out) {
            *out << has.diamonds << " diamonds, " << has.headphones << " headphones, " << has.tickets << " tickets, "
                 << has.cards << " cards, " << has.eventItems << " event items";
        }
    };
    static Has Owned() {
        return {UserControl::Diamond(), UserControl::Headphone(), UserControl::VideoWatchItem(),
                InventoryControl::CardCount(), CollectEventControl::CollectEventItem()};
    }
    // Closes all popups, and leaves each screen with the back key.
    bool GetsHome() {
        for (int screens = 0; screens < 9; ++screens) {
            if (!ReadsAll()) return false;
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Title)) return Arrives();
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return true;
            if (!player.Press("OnClickSelectMusic")) player.Stroke(host::Key::Escape);  // in the pause popup of a song
            player.Run(1);
        }
        return Fails("can't return to the lobby");
    }
    UnsteadyLine line;
};

}

// Each purchase fails once, in most cases because the response is lost. Whatever the player does next, they must have
// paid exactly once for what they received, or nothing.
TEST_F(ServerTroubleTest, FailedRequestsNeverCostTwice) {
    ASSERT_TRUE(Arrives());
    const struct {
        const char* question;
        Fault fault;
        const char* choice;                // in the error popup; OK retries if there is also a cancel button
        std::vector<const char*> touches;  // buttons to press, starting in the lobby
        Has change;
    } cases[] = {
        {"videoStart", Fault::AnswerLost, "btnOk", {"OnReady", "LiveButton", "selectButton"}, {.tickets = -1}},
        {"buyCardPack",
         Fault::AnswerLost,
         "btnOk",
         {"btnGocha", "TabCardPack", "OnBuy", "btnOk"},
         {.diamonds = -40, .cards = 1}},
        {"buyHeadphone",
         Fault::AnswerLost,
         "btnCancel",
         {"btnStore", "TabHeadphone", "OnBuy", "btnOk"},
         {.diamonds = -12, .headphones = 10}},
        {"playGotcha", Fault::Refused, "btnOk", {"collectEventView", "btnOpen", "btnOk"}, {}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.question);
        const Has before = Owned();
        bool isSpoiled = false;
        line.Take([&](const std::string& question) {
            return question == each.question && !std::exchange(isSpoiled, true) ? each.fault : Fault::None;
        });
        for (const char* touch : each.touches) ASSERT_TRUE(Press(touch)) << touch;
        ASSERT_TRUE(Until([] { return Client::isPaused() && Popup::Focused(); })) << "an error popup appears";
        player.Run(0.5), player.TakePicture(std::string("trouble_") + each.question);
        ASSERT_TRUE(Press(each.choice));
        ASSERT_TRUE(GetsHome());
        BooksBalance();
        const Has now = Owned(), &change = each.change;
        EXPECT_EQ(now, (Has{before.diamonds + change.diamonds, before.headphones + change.headphones,
                            before.tickets + change.tickets, before.cards + change.cards,
                            before.eventItems + change.eventItems}));
    }
}

}
