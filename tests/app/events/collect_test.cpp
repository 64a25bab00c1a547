/*
 * Plays the collect event and the raffle through their popups, against a server whose clock the
 * tests move. A test typically opens an event from the lobby or by a link, presses buttons, and
 * compares the texts on screen with the state in the event's control class. AdvanceTo moves the
 * game's clock and the server's together while popups stay open, which is how the tests reach
 * midnight or the end of an event. Some steps change the local state or call the server directly,
 * to check that both sides agree.
 */
#include "app/events/events_test.h"
#include "app/music/start_song.h"
#include "foundation/text/number_text.h"
#include "screens/events/collect/collect_event_open_popup.h"
#include "screens/events/collect/collect_event_popup.h"
#include "screens/events/raffle/raffle_event_apply_popup.h"
#include "screens/events/raffle/raffle_event_popup.h"
#include "shared_ui/links/uri_execute_control.h"
#include "state/events/collect_event_control.h"
#include "state/events/raffle_event_control.h"

namespace velmorine {
namespace {

struct CollectTest : EventsTest {
    // Lets the server create its demo accounts and keeps the default start time.
    CollectTest() : EventsTest(true) {}
    // Closes the popups that show what was in a box, until the event popup is in front again.
    bool ReturnsToEvent() {
        // Each pass looks at the popup in front. Any other popup gets Escape, but the event popup
        // doesn't, since that could close it too. With no popup open, the loop just waits for the
        // next one.
        return Until([&] {
            const Popup* popup = Popup::Focused();
            if (dynamic_cast<const CollectEventPopup*>(popup)) return IsVisible("eventItemCount");
            if (popup) player.PressKey(host::Key::Escape), player.Run(0.2);
            return false;
        });
    }
    // Registers a song start with the server first, then fills in the results that the result
    // scene will use. A failed ASSERT leaves only this helper, not the test that called it.
    void PrepareResult(int itemCount) {
        StartPlay(true);
        ASSERT_TRUE(GameControl::IsCollectEvent);
        GameControl::Results results{.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3};
        // The same count goes into the first kind of special note and into the event's items, so
        // the two agree.
        results.SpecialNoteCount = {itemCount, 0, 0, 0, 0}, results.CollectEventItemCount = itemCount;
        GameControl::OpenResults() = results;
    }
};

}

TEST_F(CollectTest, ItemsFromSongsOpenBoxes) {
    PrepareResult(18);
    SceneControl::OpenScene(SCENE_TYPE::Result);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Result));
    player.Run(4);
    EXPECT_EQ(player.Read("collectEventItemGetCount"), "+ 18");
    // The player had 1,240 items before the song, and its 18 make 1,258.
    EXPECT_EQ(CollectEventControl::CollectEventItem(), 1258);
    Popup::CloseAll(true);
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));

    ASSERT_TRUE(Press("collectEventView"));
    ASSERT_TRUE(WaitForPopup<CollectEventPopup>()) << log.lines;
    EXPECT_EQ(player.Read("eventItemCount"), "1,258");
    ASSERT_TRUE(Press("btnOpen"));  // selects the general box
    player.SaveScreenshot("collect_confirm");
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(WaitForPopup<CollectEventOpenPopup>());
    player.SaveScreenshot("collect_open");
    ASSERT_TRUE(ReturnsToEvent());
    // The price of the general box comes from the event's data, so the expected rest follows it.
    const int itemsLeft = 1258 - CollectEventControl::WrapperData()->data.openItemValue1;
    EXPECT_EQ(player.Read("eventItemCount"), StringExtension::ToCommaSeparatedStringI(itemsLeft));

    CollectEventControl::AddPremiumBoxItem(-itemsLeft);  // sets a wrong count, which the server then corrects
    EXPECT_EQ(ValueOf(CollectEventControl::GetCollectEventInfo()), 1000);
    EXPECT_EQ(CollectEventControl::CollectEventItem(), itemsLeft);
}

TEST_F(CollectTest, SongShowsCollectedItems) {
    SceneControl::OpenScene(SCENE_TYPE::SelectMusic);
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    ASSERT_TRUE(StartSong(*this)) << log.lines;
    ASSERT_TRUE(Until([this] { return IsVisible("CollectInfo"); }));
    player.Run(3);
    player.SaveScreenshot("collect_play");
    EXPECT_EQ(LoggedErrors(), "");
}

TEST_F(CollectTest, PremiumBoxOpensOnTouchAndHasDailyLimit) {
    UriExecuteControl::OpenUri("qv://collectevent");
    auto* popup = WaitForPopup<CollectEventPopup>();
    ASSERT_TRUE(popup) << log.lines;
    // Triggers the box's own event instead of pressing a button. This uses up the free opening, so
    // the next two cost something.
    popup->PremiumBox().DoEvent(CollectEventBoxView::TouchEvent::Open);
    ASSERT_TRUE(WaitForPopup<CollectEventOpenPopup>());
    player.Run(1);
    player.SaveScreenshot("collect_premium_idle");
    EXPECT_NE(player.Read("touchText"), "");
    player.PressKey(host::Key::Escape);
    // Takes three pictures while the box opens, 0.7 seconds apart.
    for (int i = 0; i < 3; ++i) player.Run(0.7), player.SaveScreenshot("collect_premium_" + std::to_string(i));
    ASSERT_TRUE(ReturnsToEvent());
    player.Run(0.5);
    player.SaveScreenshot("collect_waits");
    // The clock starts at 10:40 UTC and the game's midnight is at 15:00 UTC, which leaves 4:20:00.
    // The seconds that have passed since bring it to 04:19, so the first four characters are
    // "04:1".
    EXPECT_EQ(popup->object().Find("remainingTime")->Get<host::Text>()->text.substr(0, 4), "04:1")
        << "counts down to midnight";

    const int diamonds = UserControl::Diamond();
    ASSERT_TRUE(Press("btnDiamondOpen"));
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(WaitForPopup<CollectEventOpenPopup>());
    ASSERT_TRUE(Press("OnTouch"));
    ASSERT_TRUE(ReturnsToEvent());
    // Only a lower bound, because the balance may end higher than the old one minus the price if
    // the box contains diamonds.
    EXPECT_GE(UserControl::Diamond(), diamonds - CollectEventControl::WrapperData()->data.openItemValue3);
    const int shownDiamonds = UserControl::Diamond();
    // Loads the player from the server again. An unchanged balance shows that the game had already
    // counted price and rewards as the server did.
    EXPECT_TRUE(ValueOf(UserControl::UpdatePlayerInfo()));
    EXPECT_EQ(UserControl::Diamond(), shownDiamonds);

    // The third premium box of the day, after the free one and the one for diamonds. It reaches
    // the daily limit.
    ASSERT_TRUE(Press("btnPayOpen"));
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(WaitForPopup<CollectEventOpenPopup>());
    ASSERT_TRUE(Press("OnTouch"));
    ASSERT_TRUE(ReturnsToEvent());
    player.Run(0.5);
    player.SaveScreenshot("collect_sold_out");
    ASSERT_TRUE(Press("btnPayOpen"));  // only shows a notice that today's limit has been reached
    auto* notice = WaitForPopup<MessagePopup>();
    ASSERT_TRUE(notice);
    EXPECT_EQ(notice->object().name, "Popup_Notice_1Btn");
    ASSERT_TRUE(Press("btnOk"));

    const int itemCount = CollectEventControl::CollectEventItem();
    // Resets the day's openings, which must bring back the free box without touching the collected
    // items.
    CollectEventControl::ResetDateAndOpenCount();
    player.Run(0.5);
    EXPECT_FALSE(IsVisible("btnPayOpen") || IsVisible("soldOut"));
    EXPECT_EQ(CollectEventControl::CollectEventItem(), itemCount);
    EXPECT_EQ(log.lines, "");
}

TEST_F(CollectTest, PremiumBoxIsFreeAfterMidnight) {
    UriExecuteControl::OpenUri("qv://collectevent");
    auto* popup = WaitForPopup<CollectEventPopup>();
    ASSERT_TRUE(popup) << log.lines;
    // Taken before anything moves the clock: the date without its time, plus one day.
    const DateTime midnight = TimeControl::CurrentTime().Date() + std::chrono::days(1);
    popup->PremiumBox().DoEvent(CollectEventBoxView::TouchEvent::Open);
    ASSERT_TRUE(Press("OnTouch"));
    ASSERT_TRUE(ReturnsToEvent());
    int openedCount = 0;  // boxes opened since midnight
    // A free box is due at midnight and again eight hours later. In both passes the question about
    // paying diamonds is opened before that moment and confirmed after it, so the confirmation
    // must not charge anything.
    for (const DateTime freeTime : {midnight, midnight + std::chrono::hours(8)}) {
        ASSERT_TRUE(Press("btnDiamondOpen"));
        ASSERT_TRUE(WaitForPopup<MessagePopup>());
        AdvanceTo(freeTime);
        const int diamonds = UserControl::Diamond();
        ASSERT_TRUE(Press("btnOk"));
        ASSERT_TRUE(WaitForPopup<CollectEventOpenPopup>()) << diamonds;
        EXPECT_EQ(UserControl::Diamond(), diamonds);
        ASSERT_TRUE(Press("OnTouch"));
        ASSERT_TRUE(ReturnsToEvent());
        // Expects 1 and then 2, so the box opened before midnight no longer counts.
        EXPECT_EQ(CollectEventControl::PremiumBoxOpenCount(), ++openedCount);
        UserControl::PaidDiamond.Set(0), UserControl::FreeDiamond.Set(0);  // the free box also opens without diamonds
    }

    // Sets the limit locally instead of opening another box. The next midnight must then clear it
    // while the popup stays open.
    CollectEventControl::EventData->premiumBoxOpenCount = 3;
    player.Run(0.5);
    EXPECT_TRUE(IsVisible("soldOut"));
    AdvanceTo(midnight + std::chrono::days(1));
    player.SaveScreenshot("collect_new_day");
    EXPECT_FALSE(IsVisible("soldOut") || IsVisible("btnDiamondOpen"));
    EXPECT_EQ(log.lines, "");
}

TEST_F(CollectTest, OpenPopupSwitchesToNextEvent) {
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    ASSERT_TRUE(Press("collectEventView"));
    ASSERT_TRUE(WaitForPopup<CollectEventPopup>()) << log.lines;
    // Event and description are kept from before the clock moves, since both calls return the next
    // event's values afterwards.
    const CollectEvent* firstEvent = CollectEventControl::WrapperData();
    const std::string firstDescription = player.Read("eventDescription");
    AdvanceTo(firstEvent->DisplayTerm().EndAt() + std::chrono::seconds(3));
    EXPECT_NE(CollectEventControl::WrapperData(), firstEvent);
    EXPECT_NE(player.Read("eventDescription"), firstDescription);
    player.SaveScreenshot("collect_next");
}

TEST_F(CollectTest, EndedRaffleLeadsToNextOne) {
    UriExecuteControl::OpenUri("qv://raffleevent");
    auto* popup = WaitForPopup<RaffleEventPopup>();
    ASSERT_TRUE(popup) << log.lines;
    // A reference, so after the switch it shows the next raffle's values. The end and the prize
    // code are copied below because they are compared with the old ones.
    const auto& param = popup->GetParam<RaffleEventPopup::Param>();
    const DateTime end = param.expiredTime;
    const auto prizeCode = int16_t(param.cellParams.at(0).code);
    // The popup still shows the raffle that ended a second ago, so applying must lead to the
    // notice.
    AdvanceTo(end + std::chrono::seconds(1));
    ASSERT_TRUE(Press("btnApply"));
    auto* notice = WaitForPopup<MessagePopup>();
    ASSERT_TRUE(notice) << log.lines;
    EXPECT_EQ(notice->TitleString(), "Event over");
    player.SaveScreenshot("raffle_over");
    ASSERT_TRUE(Press("btnOk"));
    // The popup stays the same object and is filled with the next raffle, which ends 14 days
    // later.
    ASSERT_EQ(WaitForPopup<RaffleEventPopup>(), popup);
    EXPECT_EQ(param.expiredTime, end + std::chrono::days(14));
    EXPECT_NE(param.cellParams.at(0).code, prizeCode);
    player.SaveScreenshot("raffle_next");
    ASSERT_TRUE(Press("btnApply"));
    EXPECT_TRUE(WaitForPopup<RaffleEventApplyPopup>());
    EXPECT_EQ(log.lines, "");
    // Skips the screens and applies with the old prize code, to check that the server refuses it
    // as well.
    EXPECT_EQ(ValueOf(RaffleEventControl::ApplyForPrize(prizeCode, 1)), ResponseCode::NOT_RAFFLE_EVENT_PERIOD);
}

TEST_F(CollectTest, HoldingButtonAddsRaffleEntries) {
    UriExecuteControl::OpenUri("qv://raffleevent");
    ASSERT_TRUE(WaitForPopup<RaffleEventPopup>()) << log.lines;
    EXPECT_EQ(player.Read("raffleEventTickets"), "128");
    // The division rounds down. At a cost of 5, 128 tickets would give 25 entries and leave 3
    // tickets.
    const int ticketsPerEntry = RaffleEventControl::DisplayList().at(0).Data->Cost(),
              maxEntries = 128 / ticketsPerEntry;
    ASSERT_TRUE(Press("btnApply"));
    ASSERT_TRUE(WaitForPopup<RaffleEventApplyPopup>());
    // Uses the player directly, because the fixture's Press would retry and add waiting time. A
    // short press adds one entry, while holding the button for a second repeats until the limit.
    EXPECT_TRUE(player.Press("btnIncrement"));
    EXPECT_EQ(player.Read("newEntryQuantity"), "1");
    EXPECT_TRUE(player.Press("btnIncrement", 1));
    EXPECT_EQ(player.Read("newEntryQuantity"), std::to_string(maxEntries)) << "limited by the number of tickets";
    player.SaveScreenshot("raffle_apply");
    EXPECT_TRUE(player.Press("btnDecrement"));
    auto& popup = *WaitForPopup<RaffleEventApplyPopup>();
    // Searches below "owned", so texts with the same names elsewhere in the popup aren't read.
    const auto readOwned = [&](const char* text) {
        return popup.object().Find("owned")->Find(text)->Get<host::Text>()->text;
    };
    auto& param = popup.GetParam<RaffleEventApplyPopup::Param>();
    // Changes the open popup's own parameters, and SwitchMode then applies them. With maxEntries -
    // 1 chosen, maxEntries + 8 leaves 9 in the marathon mode. The raffle mode shows the player's
    // entries instead.
    param.exchangeableQuantityText = "Left", param.buyCount = maxEntries + 8;
    popup.SwitchMode(RaffleEventApplyPopup::Mode::MarathonEvent);
    EXPECT_EQ(readOwned("label") + readOwned("after"), "Left9") << "all others have been taken";
    popup.SwitchMode(RaffleEventApplyPopup::Mode::RaffleEvent);
    EXPECT_EQ(readOwned("after"), std::to_string(maxEntries - 1));
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(WaitForPopup<MessagePopup>());
    ASSERT_TRUE(Press("btnOk"));
    // Pays for one entry less than the maximum. At a cost of 5, that would be 24 entries for 120
    // tickets, leaving 8.
    EXPECT_EQ(player.Read("raffleEventTickets"), std::to_string(128 - (maxEntries - 1) * ticketsPerEntry));
    EXPECT_EQ(player.Read("entryQuantity"), std::to_string(maxEntries - 1));
    player.SaveScreenshot("raffle");
    EXPECT_EQ(log.lines, "");
}

}
