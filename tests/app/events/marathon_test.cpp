/*
 * Follows a marathon event from the first song to the final ranking: points are earned and
 * rewarded with tickets, the tickets are exchanged, and the player is compared with others.
 * Progress is kept in static members of MarathonEventControl, so later popups build on what
 * earlier ones left there, and the order of the steps matters. The event info has to be loaded
 * first. A second fixture covers an exchange that is confirmed after the exchange period has
 * ended.
 */
#include "app/events/events_test.h"
#include "screens/events/marathon/event_popup.h"
#include "screens/events/marathon/points_popup.h"
#include "screens/events/marathon/ranking_popup.h"
#include "screens/events/raffle/raffle_event_apply_popup.h"
#include "screens/events/raffle/raffle_event_popup.h"
#include "shared_ui/events/remaining_time.h"
#include "shared_ui/missions/achievement_popup.h"
#include "state/events/marathon_ranking.h"
#include "state/lobby/message_control.h"

namespace velmorine {

struct MarathonGameTest : EventsTest {
    using Control = MarathonEventControl;
    MarathonGameTest() : EventsTest(false, friday + 7 * day) {}  // starts during a marathon
};

TEST_F(MarathonGameTest, GivesRewardsForPointsAndRank) {
    ASSERT_EQ(ValueOf(Control::GetEventInfo()), 1000);
    now += day;  // the result screen doesn't show earned points on a player's first day
    Play({.SPerfectCount = 400, .TotalScore = 200'000, .StarCount = 3});
    EXPECT_TRUE(SeesPopupUntil<MarathonEventEarnedPointPopup>([this] { return IsVisible("ways"); }));

    RestartAfterDays(1);
    ASSERT_TRUE(Press("btnMarathon"));
    ASSERT_TRUE(WaitForPopup<MarathonEventPopup>()) << log.lines;
    const int points = Control::TotalPoint;
    EXPECT_GT(points, 100);
    EXPECT_GT(Control::Rank, 0);

    ASSERT_TRUE(Press("points"));
    ASSERT_TRUE(WaitForPopup<AchievementPopup>());
    ASSERT_TRUE(Press("receive"));
    // Confirms whatever appears until the achievement popup has the focus again. For other popups,
    // dynamic_cast gives null, which keeps the loop going.
    EXPECT_TRUE(Until([&] { return player.Press("btnOk"), dynamic_cast<AchievementPopup*>(Popup::Focused()); }));
    EXPECT_EQ(Control::PointRewardDisplayList.back()->Status, MarathonEventPointRewardStatus::Complete);
    ASSERT_TRUE(Press("btnClose"));
    ASSERT_TRUE(Until([] { return Control::TicketCount == 5; }));

    ASSERT_TRUE(Press("exchange"));
    auto* exchangePopup = WaitForPopup<RaffleEventPopup>();
    ASSERT_TRUE(exchangePopup);
    // Picks the last offer. Its code is passed to DoEvent in place of a click on the cell.
    const int rhythmPointsCode = exchangePopup->GetParam<RaffleEventPopup::Param>().cellParams.back().code;
    exchangePopup->DoEvent(RaffleEventPopup::EventType::CellButton, {.number = double(rhythmPointsCode)});
    auto* quantityPopup = WaitForPopup<RaffleEventApplyPopup>();
    ASSERT_TRUE(quantityPopup);
    EXPECT_EQ(Control::CurrentExchangeItem()->Data->Code(), rhythmPointsCode);
    // Asking for 9 leaves 2, the last argument: too large a quantity is cut to the limit.
    // ResetLongPress then sets it back to 0, so the held button below starts from nothing.
    quantityPopup->AddEntryQuantity(9, 0, 2);
    EXPECT_EQ(Control::EntryQuantity, 2);
    quantityPopup->ResetLongPress();
    EXPECT_EQ(Control::EntryQuantity, 0);
    ASSERT_TRUE(Press("btnIncrement", 3));  // a held button adds as many items as the tickets allow
    const int rhythmPointsBefore = UserControl::RhythmPoint();
    ASSERT_TRUE(Press("btnOk"));
    ASSERT_TRUE(Until([&] { return player.Press("btnOk"), dynamic_cast<RaffleEventPopup*>(Popup::Focused()); }));
    // Three of the five tickets are spent: 5 - 3 = 2. The two left over weren't enough for another
    // item, or the held button would have added it.
    EXPECT_EQ(Control::TicketCount, 2);
    EXPECT_EQ(UserControl::RhythmPoint(), rhythmPointsBefore + 500);
    ASSERT_TRUE(Press("btnClose"));

    ASSERT_TRUE(WaitForPopup<MarathonEventPopup>());
    ASSERT_TRUE(Press("ranking"));
    auto* ranking = WaitForPopup<MarathonEventRankingPopup>();
    ASSERT_TRUE(ranking);
    auto& rankingParam = ranking->GetParam<MarathonEventRankingPopup::Param>();
    // Fixes the popup's time at 90 seconds before the end. As rankingParam is a reference, the
    // popup itself gets the new function, while end is copied into the lambda. The next frame then
    // shows end - (end - 90 s) = 90 s.
    rankingParam.timeFunc = [end = rankingParam.endTime] { return end + std::chrono::seconds(-90); };
    player.Run();
    EXPECT_EQ(ranking->object().Find("remainingTime")->Get<host::Text>()->text,
              FormatCountdown(std::chrono::seconds(90)));
    ASSERT_TRUE(Press("near"));
    ASSERT_TRUE(Until([] { return MarathonEventRankingControl::IsRanked(false); }));
    // A fatal failure in a helper leaves just the helper. The macro makes it end the test as well,
    // before later steps run on the wrong screen.
    ASSERT_NO_FATAL_FAILURE(OpensBestPlayerAndRewards<MarathonEventRankingPopup>());
    ASSERT_TRUE(Press("btnClose"));
    ASSERT_TRUE(WaitForPopup<MarathonEventPopup>());
    ASSERT_TRUE(Press("live"));
    ASSERT_TRUE(Reaches(SCENE_TYPE::SelectMusic));
    EXPECT_TRUE(Until([] { return !Popup::Focused(); }));

    LobbyScene::opensPopups = true;
    RestartAfterDays(9);
    EXPECT_TRUE(ReachesPopup<MarathonEventRankingResultPopup>()) << log.lines;
    EXPECT_TRUE(MessageControl::IsNewMark());
}

struct MarathonEndTest : EventsTest {
    MarathonEndTest() : EventsTest(true, friday + 7 * day) {}
};

TEST_F(MarathonEndTest, LateExchangeShowsThatEventIsOver) {
    using Control = MarathonEventControl;
    ASSERT_EQ(ValueOf(Control::GetEventInfo()), 1000);
    PresenterFactory::Open(PresenterFactory::Type::MarathonEvent);
    ASSERT_TRUE(Press("exchange"));
    auto* exchangePopup = WaitForPopup<RaffleEventPopup>();
    ASSERT_TRUE(exchangePopup) << log.lines;
    const int cheapestCode = exchangePopup->GetParam<RaffleEventPopup::Param>().cellParams.back().code;
    exchangePopup->DoEvent(RaffleEventPopup::EventType::CellButton, {.number = double(cheapestCode)});
    ASSERT_TRUE(WaitForPopup<RaffleEventApplyPopup>());
    ASSERT_TRUE(Press("btnIncrement"));
    // The quantity popup was opened in time; moving the clock one second past the end makes the
    // confirmation below too late.
    AdvanceTo(Control::CurrentMarathonEvent->ExchangeTerm().EndAt() + std::chrono::seconds(1));
    ASSERT_TRUE(Press("btnOk"));
    auto* notice = WaitForPopup<MessagePopup>();
    ASSERT_TRUE(notice) << log.lines;
    EXPECT_EQ(notice->TitleString(), "Event over");
    ASSERT_TRUE(Press("btnOk"));
    EXPECT_TRUE(Until([] { return Popup::OpenCount() == 0; })) << "the marathon's own popup closes, too";
}

}
