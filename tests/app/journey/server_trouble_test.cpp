#include "app/journey/journey.h"
#include "state/events/collect_event_control.h"
#include "support/unsteady_line.h"

namespace velmorine {
namespace {

using Fault = UnsteadyLine::Fault;

struct ServerTroubleTest : Journey {  // somebody who can pay
    ServerTroubleTest() : Journey(true) {}

    struct Has {
        int diamonds, headphones, tickets, cards, eventItems;
        bool operator==(const Has&) const = default;
        friend void PrintTo(const Has& has, std::ostream* out) {
            *out << has.diamonds << " diamonds, " << has.headphones << " headphones, " << has.tickets << " tickets, "
                 << has.cards << " cards, " << has.eventItems << " things of the event";
        }
    };
    static Has Owned() {
        return {UserControl::Diamond(), UserControl::Headphone(), UserControl::VideoWatchItem(),
                InventoryControl::CardCount(), CollectEventControl::CollectEventItem()};
    }
    // He reads all that he is told, and leaves each screen by the back key.
    bool GetsHome() {
        for (int screens = 0; screens < 9; ++screens) {
            if (!ReadsAll()) return false;
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Title)) return Arrives();
            if (SceneControl::IsCurrentScene(SCENE_TYPE::Lobby)) return true;
            if (!player.Press("OnClickSelectMusic")) player.Stroke(host::Key::Escape);  // a play asks what he wants
            player.Run(1);
        }
        return Fails("no way home");
    }
    UnsteadyLine line;
};

}

// Each price is paid when its answer fails. Whatever the player makes of that, he has paid once for what he has got, or
// not at all.
TEST_F(ServerTroubleTest, LosesNothingAndLocksNobodyOut) {
    ASSERT_TRUE(Arrives());
    const struct {
        const char* question;
        Fault fault;
        const char* choice;                // OK tries again, if there is another
        std::vector<const char*> touches;  // from the lobby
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
        ASSERT_TRUE(Until([] { return Client::isPaused() && Popup::Focused(); })) << "he is told";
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
