#include "network/game_server.h"
#include "state/events/marathon_event_control.h"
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

}
