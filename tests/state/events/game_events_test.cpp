/*
 * Checks that a game event counts just inside its time span and when it is enabled: SetData loads
 * the list, and the same lookups run at four clock times.
 */
#include "state/events/game_event_control.h"
#include "state/store/store_test.h"

namespace velmorine {

using Events = GameEventControl;
using GameEventTest = StoreTest;
using enum GameEventType;

TEST_F(GameEventTest, FirstEventOfEachTypeAppliesDuringItsTime) {
    constexpr int64_t start = 1'800'000'000'000, end = start + 60'000;
    const auto event = [=](GameEventType type, int value, bool isEnable = true) {
        GameEventInfo info{.type = int(type), .isEnable = isEnable, .value = value};
        info.timeStartAt = start, info.timeEndAt = end;
        return info;
    };
    // The first event of a type wins, so the value is 50 and not 70.
    Events::SetData({event(DISCOUNT_HEADPHONE, 50), event(DISCOUNT_HEADPHONE, 70), event(MISSION_EXP, 200, false)});
    // An event opens after its start and closes within its last second: at end - 1000 it still
    // counts, at end - 500 it doesn't.
    const struct {
        int64_t now;
        int value;
    } moments[] = {{start, 0}, {start + 1000, 50}, {end - 1000, 50}, {end - 500, 0}};
    for (auto& moment : moments) {
        SetClock(TimeExtension::MsToDateTime(moment.now));
        EXPECT_EQ(Events::GetGameEventValue(DISCOUNT_HEADPHONE), moment.value) << moment.now - start;
        EXPECT_EQ(Events::IsOpenGameEvent(DISCOUNT_HEADPHONE), moment.value != 0);
        EXPECT_EQ(Events::GetEventCloseTime(DISCOUNT_HEADPHONE),
                  moment.value ? TimeExtension::MsToDateTime(end) : DateTime::MinValue);
        EXPECT_FALSE(Events::IsOpenGameEvent(MISSION_EXP));
        EXPECT_FALSE(Events::IsOpenGameEvent(OFFERWALL));
    }
    Events::Close();
}

}
