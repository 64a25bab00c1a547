/*
 * Tests the marathon event: its lifetime, the rewards for ranks and points, the exchange and the
 * rankings. A test puts rows into tables with Device::Sell, queues a reply and lets a control join
 * the two by code; the results are lists in the reply's order and display lists in an order of
 * their own. The fixture closes just the event and its table, so a test closes the other tables
 * itself.
 */
#include "network/game_server.h"
#include "state/events/league_tables.h"
#include "state/events/marathon_event_control.h"
#include "state/events/marathon_ranking.h"
#include "state/events/marathon_tables.h"
#include "state/store/store_test.h"

namespace velmorine {

struct MarathonTest : GameServerTest {
    struct Device : StoreTest {
        void TestBody() override {}
    } device;
    using Control = MarathonEventControl;
    ~MarathonTest() override { Control::Close(), MarathonEventDataWrapper::Close(); }
};

TEST_F(MarathonTest, IsForgottenAfterItsEnd) {
    Device::Sell<MarathonEventDataWrapper>(R"([{"code":3}])");
    // The end is the largest 64-bit number, far beyond what a date can hold, and becomes a date in
    // the year 9999. The missing rank and the long-past reward limit don't make the event
    // unavailable.
    Answer(1000, R"({"eventCode":3,"rank":null,"startAt":1,"endAt":9223372036854775807,"takeRewardLimitAt":5})");
    EXPECT_EQ(ValueOf(Control::GetEventInfo()), 1000);
    EXPECT_TRUE(Control::Available());
    EXPECT_EQ(Control::CurrentMarathonEventEndAt().Year(), 9999);
    // This code means that no event is running, so the control drops the one it had.
    Answer(ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    EXPECT_EQ(ValueOf(Control::GetEventInfo()), ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    EXPECT_FALSE(Control::Available() || Control::IsOpened);
}

TEST_F(MarathonTest, RewardsBelongToRangeOfRanks) {
    using Rewards = MarathonEventRankingRewardDataWrapper;
    Device::Sell<ExtraResourceDataWrapper>(R"([{"code":201,"url":"gem.png"}])");
    // The item column holds JSON text: p is the item and q its quantity. Icon and count have
    // numbered columns that start at 1, while the getters count from 0.
    Device::Sell<Rewards>(R"([{"code":3,"marathonEventCode":5,"gradeFrom":2,"gradeTo":9,"startAt":1000,
        "item":"[{\"p\":1,\"q\":40,\"b\":true}]","icon1":201,"rewardCount1":100}])");
    const MarathonRankingReward& range = *Rewards::GetData(3);
    EXPECT_EQ(range.RewardList().at(0).item, 1);
    const struct {
        int index, quantity, count;
        bool hasIcon;
    } cases[] = {{-1, 0, 0, false}, {0, 40, 100, true}, {1, 0, 0, false}, {6, 0, 0, false}};
    for (auto& testCase : cases) {
        SCOPED_TRACE(testCase.index);
        EXPECT_EQ(range.GetQuantity(testCase.index), testCase.quantity);
        EXPECT_EQ(range.GetRewardCount(testCase.index), testCase.count);
        EXPECT_EQ(range.GetExtraResourceData(testCase.index) != nullptr, testCase.hasIcon);
    }
    EXPECT_FALSE(range.DisplayTerm().Contains(TimeExtension::MsToDateTime(0)));

    const auto object = [](int16_t code) { return wire::Write(velmorine::ValueOf(code), "code"); };
    const MarathonEventRankingReward knownReward(object(3));
    EXPECT_TRUE(knownReward.EventCode() == 5 && knownReward.GradeFrom() == 2 && knownReward.GradeTo() == 9);
    // A code that isn't in the table and an empty value give the same placeholder: the smallest
    // number of each type and empty texts.
    for (auto& invalidReward : {object(4), wire::Json()}) {
        const MarathonEventRankingReward unknownReward(invalidReward);
        EXPECT_EQ(unknownReward.EventCode(), std::numeric_limits<int16_t>::min());
        EXPECT_EQ(unknownReward.GradeFrom(), std::numeric_limits<int>::min());
        EXPECT_EQ(unknownReward.Subject() + unknownReward.Description(), "");
    }
    EXPECT_EQ(Rewards::ProductPathList().size(), 1);
    Rewards::Close(), ExtraResourceDataWrapper::Close();
    EXPECT_TRUE(Rewards::ProductPathList().at(0)) << "kept until the table is opened again";
    // Opened again while the icon table is closed, the rewards have no pictures to list.
    Rewards::Open();
    EXPECT_TRUE(Rewards::ProductPathList().empty());
    Rewards::Close();
}

TEST_F(MarathonTest, LeagueRewardsDependOnDeviceClock) {
    using Rewards = LeagueWeeklyRewardDataWrapper;
    Device::Sell<Rewards>(R"([{"code":9,"leagueClass":2,"grade":1,"startAt":1000},{"code":3,"leagueClass":2},
        {"code":4,"leagueClass":1,"startAt":1000},{"code":5,"leagueClass":2,"startAt":1000},
        {"code":6,"leagueClass":2,"startAt":1000,"endAt":2000}])");
    // 3 has no start, 4 is for another class and 6 ended in 1970, which leaves 9 and 5. GetData
    // finds 3 all the same.
    EXPECT_EQ(Device::Codes(Rewards::GetClassList(2)), "9 5 ");
    EXPECT_TRUE(Rewards::GetData(3));
    Rewards::Close();
    EXPECT_TRUE(Rewards::GetClassList(2).empty());
}

TEST_F(MarathonTest, DisplayListsHaveTheirOwnOrder) {
    using enum MarathonEventPointRewardStatus;
    Device::Sell<MarathonEventPointRewardDataWrapper>(R"([{"code":1,"orderIndex":1,"value":10},
        {"code":2,"orderIndex":2,"value":300},{"code":3,"orderIndex":3,"value":100},{"code":4,"orderIndex":2,"value":101}])");
    // Set before the request, because each reward's status comes from comparing its value with
    // these points.
    Control::TotalPoint = 100;
    Answer(1000, R"([{"code":1,"isComplete":true},{"code":4},{"code":9},{"code":3},{"code":2}])");
    EXPECT_EQ(ValueOf(Control::GetPointReward()), 1000);
    const auto codes = [](auto& list) {
        std::string text;
        for (auto& item : list) {
            if constexpr (requires { item->Data; }) text += std::to_string(item->Data->Code()) + " ";
            else text += std::to_string(item.Data->Code()) + " ";
        }
        return text;
    };
    // The main list keeps the order of the reply without the unknown 9.
    EXPECT_EQ(codes(Control::PointRewardList), "1 4 3 2 ");
    // 3 can be claimed at 100 points and comes first. 4 and 2 aren't reached yet, and 1, already
    // taken, goes last.
    EXPECT_EQ(codes(Control::PointRewardDisplayList), "3 4 2 1 ");
    EXPECT_EQ(Control::PointRewardDisplayList[0]->Status, BeforeReward) << "the player has exactly enough points";

    const MarathonEventPointReward unknownReward({.code = 9}, 100);
    EXPECT_TRUE(unknownReward.ValueMax() == std::numeric_limits<int64_t>::min() && unknownReward.Title().empty());
    EXPECT_EQ(unknownReward.Type(), std::numeric_limits<int16_t>::min());

    Device::Sell<MarathonEventExchangeDataWrapper>(
        R"([{"code":1,"orderIndex":5,"cost":10},{"code":2,"orderIndex":4,"cost":1}])");
    Answer(1000, R"({"item":[{"code":1,"buyCount":3},{"code":2}]})");
    EXPECT_EQ(ValueOf(Control::GetExchangeableItems()), 1000);
    // The display list goes by orderIndex: 2 with 4 stands before 1 with 5.
    EXPECT_EQ(codes(Control::ExchangeItemList) + codes(Control::ExchangeItemDisplayList), "1 2 2 1 ");
    EXPECT_FALSE(Control::CurrentExchangeItem());
    Control::selectedItemCode = 1;
    EXPECT_EQ(Control::CurrentExchangeItem()->BuyCountCurrent, 3);
    Control::Close();
    EXPECT_FALSE(Control::CurrentExchangeItem());
    MarathonEventPointRewardDataWrapper::Close(), MarathonEventExchangeDataWrapper::Close();
}

TEST_F(MarathonTest, FindsPlayerInEachRanking) {
    using Ranking = MarathonEventRankingControl;
    EXPECT_EQ(Ranking::GetMyRankingIndex(true), -1);
    EXPECT_EQ(Ranking::LastRequestTime, DateNone);
    // The list is left open so that a player can be appended; the format strings below close it.
    const std::string otherPlayers = R"([{"objectID":3,"points":9,"rank":1},{"objectID":4,"points":5,"rank":2})";
    Answer(1000, fmt::format(R"({{"ranking":{}]}})", otherPlayers));
    EXPECT_EQ(ValueOf(Ranking::GetRanking(true)), 1000);
    EXPECT_EQ(Ranking::GetMyRankingIndex(true), 2) << "listed after all others";
    EXPECT_TRUE(Ranking::IsSpeechBubble() && Ranking::LastRequestTime == TimeControl::CurrentTime());
    Answer(1000, fmt::format(R"({{"ranking":{},{{"objectID":8,"points":7,"rank":2}}]}})", otherPlayers));
    EXPECT_EQ(ValueOf(Ranking::GetRanking(false)), 1000);
    // Player 8 is sent last but stands before player 4, who has the same rank and fewer points.
    EXPECT_EQ(Ranking::GetMyRankingIndex(false), 1);
    for (const bool isTop : {false, true}) {
        Ranking::ChangeRankingLastTopOrNear();
        EXPECT_EQ(Ranking::IsTopListSelected(), isTop);
    }
    Ranking::Close();
    EXPECT_FALSE(Ranking::IsSpeechBubble());
}

}
