#include "network/game_server.h"
#include "state/events/marathon_event_control.h"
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

TEST_F(MarathonTest, IsForgottenOnceTheServerKnowsOfNoneAnyMore) {
    Device::Sell<MarathonEventDataWrapper>(R"([{"code":3}])");
    Answer(1000, R"({"eventCode":3,"rank":null,"startAt":1,"endAt":9223372036854775807,"takeRewardLimitAt":5})");
    EXPECT_EQ(ValueOf(Control::GetEventInfo()), 1000);
    EXPECT_TRUE(Control::Available());
    EXPECT_EQ(Control::CurrentMarathonEventEndAt().Year(), 9999);
    Answer(ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    EXPECT_EQ(ValueOf(Control::GetEventInfo()), ResponseCode::NOT_MARATHON_EVENT_PERIOD);
    EXPECT_FALSE(Control::Available() || Control::IsOpened);
}

TEST_F(MarathonTest, ARangeOfPlacesTellsWhatItBrings) {
    using Rewards = MarathonEventRankingRewardDataWrapper;
    Device::Sell<ExtraResourceDataWrapper>(R"([{"code":7}])");
    Device::Sell<Rewards>(R"([{"code":3,"marathonEventCode":5,"gradeFrom":2,"gradeTo":9,"startAt":1000,
        "item":"[{\"p\":1,\"q\":40,\"b\":true}]","icon1":7,"rewardCount1":100}])");
    const MarathonRankingReward& range = *Rewards::GetData(3);
    EXPECT_EQ(range.RewardList().at(0).item, 1);
    const struct {
        int index, quantity, count;
        bool hasIcon;
    } cases[] = {{-1, 0, 0, false}, {0, 40, 100, true}, {1, 0, 0, false}, {6, 0, 0, false}};
    for (auto& each : cases) {
        SCOPED_TRACE(each.index);
        EXPECT_EQ(range.GetQuantity(each.index), each.quantity);
        EXPECT_EQ(range.GetRewardCount(each.index), each.count);
        EXPECT_EQ(range.GetExtraResourceData(each.index) != nullptr, each.hasIcon);
    }
    EXPECT_FALSE(range.DisplayTerm().Contains(TimeExtension::MsToDateTime(0)));

    const auto object = [](int16_t code) { return wire::Write(velmorine::ValueOf(code), "code"); };
    const MarathonEventRankingReward named(object(3));
    EXPECT_TRUE(named.EventCode() == 5 && named.GradeFrom() == 2 && named.GradeTo() == 9);
    for (auto& none : {object(4), wire::Json()}) {
        const MarathonEventRankingReward unknown(none);
        EXPECT_EQ(unknown.EventCode(), std::numeric_limits<int16_t>::min());
        EXPECT_EQ(unknown.GradeFrom(), std::numeric_limits<int>::min());
        EXPECT_EQ(unknown.Subject() + unknown.Description(), "");
    }
    Rewards::Close(), ExtraResourceDataWrapper::Close();
}

}
