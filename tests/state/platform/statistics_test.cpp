/*
 * Checks which analytics events the game sends and with what values. A recorder replaces the
 * offerwall and turns each event into a short text, which RecordEvents joins into one string for
 * comparison. The daily snapshot depends on the clock, the signed-in player and the cards in the
 * inventory, so tests set these through SignIn and SnapshotAt before they look at the result. The
 * recorder's lists are static and are shared by all tests here.
 */
#include "host/services/offerwall.h"
#include "masterdata/player/user_control.h"
#include "shell/tracking_control.h"
#include "state/cards/cards_test.h"
#include "state/cards/inventory_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/store/store_test.h"

namespace velmorine {

// Records the name of each analytics event with that of its first value, and the named values of the last event.
struct EventRecorder : host::Offerwall {
    // Reads the first value without a check, so an event must carry at least one. Amount ranges
    // such as "0~100" arrive as the name of that value, which is why the name is recorded.
    void Track(const Event& event) override {
        events.push_back(event.name + " " + event.values[0].first);
        values.clear();
        for (auto& [name, value] : event.values)
            if (!name.empty()) values += name + "=" + std::to_string(value) + " ";
    }
    // These are static because the service owns the recorder and the tests keep no pointer to it.
    // They outlive each test, so the fixture's constructor clears the events.
    static inline std::vector<std::string> events;
    static inline std::string values;  // values of the last event
};

struct StatisticsTest : StoreTest {
    struct Tables : CardsTest {
        void TestBody() override {}
    } tables;

    StatisticsTest() {
        host::Service<host::Offerwall>() = std::make_unique<EventRecorder>(), EventRecorder::events.clear();
    }
    ~StatisticsTest() override {
        InventoryControl::Close();
        host::Service<host::Offerwall>() = std::make_unique<host::Offerwall>();
    }
    // Clears just the events: if the action sends none, `values` still holds those of an earlier
    // event.
    static std::string RecordEvents(const std::function<void()>& action) {
        EventRecorder::events.clear(), action();
        std::string text;
        for (auto& event : EventRecorder::events) text += (text.empty() ? "" : ", ") + event;
        return text;
    }
    static void SignIn(network::Player player) {
        UserControl::Close(), UserControl::Open(player);
        InventoryControl::IsOpened = true;  // pretends that the inventory is loaded; tests add the cards themselves
    }
    static std::string SnapshotAt(DateTime time) {
        SetClock(time);
        return RecordEvents(&TrackingBusinessControl::UpdateProperty);
    }
    // Finds what follows an event's name in a snapshot. The ", " in front and the space behind
    // make it match whole names, so "haveCard" doesn't find "haveCard_S". The added ", " also
    // makes the match position equal the name's index in the snapshot: in "a 0, haveCard 0~40"
    // both are 5, and the range starts at 5 + 8 + 1 = 14. For the last event no comma follows, and
    // substr stops at the end of the text.
    static std::string RangeOf(const std::string& name, const std::string& snapshot) {
        const size_t position = (", " + snapshot).find(", " + name + " ");
        if (position == snapshot.npos) return "none";
        const size_t start = position + name.size() + 1;
        return snapshot.substr(start, snapshot.find(',', start) - start);
    }
};

TEST_F(StatisticsTest, ReportsPropertyOnceADay) {
    network::Player player{};
    player.objectId = 8, player.lastLogin = Ms({2026, 3, 5, 9});
    SignIn(player);
    EXPECT_EQ(SnapshotAt({2026, 3, 5, 12}), "") << "nothing is reported on the day of the first sign-in";
    EXPECT_EQ(SnapshotAt({2026, 3, 5, 23, 59}), "");
    // Just 15 hours after the sign-in, but a new calendar day, and that is what counts.
    EXPECT_NE(SnapshotAt({2026, 3, 6, 0, 1}), "");
    EXPECT_EQ(SnapshotAt({2026, 3, 6, 23}), "");
    player.lastLogin = Ms({2026, 3, 6, 23});
    SignIn(player);
    EXPECT_EQ(SnapshotAt({2026, 3, 6, 23, 30}), "") << "the player has signed in again today";
    EXPECT_NE(SnapshotAt({2026, 4, 6, 12}), "") << "the same day of another month";
    player.objectId = 9;
    SignIn(player);
    EXPECT_NE(SnapshotAt({2026, 4, 6, 12}), "") << "another player";
    TimeControl::Close();
    EXPECT_EQ(RecordEvents(&TrackingBusinessControl::UpdateProperty), "") << "the server hasn't sent the date yet";
}

TEST_F(StatisticsTest, ReportsAmountsAsRanges) {
    using Player = network::Player;
    const struct {
        const char* name;
        std::function<void(Player&)> setAmounts;
        // Upper bounds belong to their range: 60 + 40 diamonds give "0~100" and one more gives
        // "101~300". The inventory range is about free room: with the seven cards added below, 57
        // places leave 50, while 6 places leave -1 and no event is expected.
        const char* range;
    } cases[] = {
        {"06_propertyDiamond", [](Player& p) { p.diamond = 60, p.freeDiamond = 40; }, "0~100"},
        {"06_propertyDiamond", [](Player& p) { p.diamond = 60, p.freeDiamond = 41; }, "101~300"},
        {"06_1_propertyPaidDiamond", [](Player& p) { p.diamond = 50'000, p.freeDiamond = 1; }, "25001~50000"},
        {"06_2_propertyFreeDiamond", [](Player& p) { p.freeDiamond = 50'001; }, "50001~"},
        {"03_propertyRhythmPoint", [](Player& p) { p.rhythmPoint = 5'000'001; }, "5000001~"},
        {"03_2_propertyFreeRhythmPoint", [](Player& p) { p.freeRhythmPoint = 5000; }, "0~5000"},
        {"09_propertyEmerald", [](Player& p) { p.ruby = 3000, p.freeRuby = 1; }, "3001~5000"},
        {"12_propertyHeadphone", [](Player& p) { p.headphone = 11; }, "11~30"},
        {"01_propertyInventory", [](Player& p) { p.maxCardInvenCount = 57; }, "0~50"},
        {"01_propertyInventory", [](Player& p) { p.maxCardInvenCount = 6; }, "none"},  // the player has more cards
        {"haveCard", [](Player&) {}, "0~40"},
        {"haveCard_S", [](Player&) {}, "0~40"},
        {"havePrismCard", [](Player&) {}, "6~10"},
        {"havePrismCard_R", [](Player&) {}, "1~5"},
        {"havePrismCard_S", [](Player&) {}, "0"},
    };
    DateTime day{2026, 3, 10};
    for (auto& [name, setAmounts, range] : cases) {
        Player player;
        player.objectId = 8, setAmounts(player);
        SignIn(player);
        for (int id = 1; id <= 7; ++id)  // prism cards, five of them with grade R
            InventoryControl::CardMap.Put(tables.AddCard(id, 90, id <= 5 ? CardGrade::R : CardGrade::C));
        // The same player gets one report a day, so each case moves the clock to the next day,
        // starting with March 11. Otherwise only the first case would yield a snapshot.
        EXPECT_EQ(RangeOf(name, SnapshotAt(day = day + std::chrono::days(1))), range) << name;
    }
}

TEST_F(StatisticsTest, ReportsEarningsAndProgress) {
    using Statistics = TrackingBusinessControl;
    using enum ItemCategory;
    EXPECT_EQ(RecordEvents([] {
                  // Four items give three events, as the card pack has none. The ruby comes last,
                  // so the values checked below are those of its event, with the extra "Free_"
                  // names for a free currency.
                  Statistics::SendProvideList({{.item = PaidDiamond, .quantity = 1},
                                               {.item = CardPackNormal, .quantity = 1},
                                               {.item = QX47_Sapphire, .quantity = 2},
                                               {.item = FreeRuby, .quantity = 7}},
                                              "Normal", "Message", "Message");
              }),
              "04_earnDiamond Quantity, 11_earnQX47Sapphire Quantity, 07_earnEmerald Quantity");
    EXPECT_EQ(EventRecorder::values, "Quantity=7 Free_Quantity=7 Free_Message=7 ");
    for (auto& [room, expected] : {std::pair(199, ""),
                                   {200, "13_expansionInventory 200~240"},
                                   {241, "13_expansionInventory 241~300"},
                                   {2501, "13_expansionInventory 2501~"}})
        EXPECT_EQ(RecordEvents([room = room] { Statistics::SendBuyInvenExpand("Buy", room); }), expected);
    // The expected names fit three steps to a league: 8 is 2 * 3 + 2, the third step of gold. 15
    // is past the last step, and its event is still sent, with an empty name.
    for (auto& [league, expected] : {std::pair(0, "bronze 01"), {8, "gold 03"}, {14, "master 03"}, {15, ""}})
        EXPECT_EQ(RecordEvents([league = league] { Statistics::SendLeague(LeagueWeeklyClass(league)); }),
                  std::string("14_1_weeklyLeague ") + expected);
    for (auto& [channel, cohort] : {std::pair(-2, "None"), {0, "Google+"}, {7, "UNDEFINED"}})
        EXPECT_EQ(TrackingControl::ToCohortVariable(PlatformChannel(channel)), cohort);
}

}
