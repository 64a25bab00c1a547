/*
 * Checks that ConfigControl::GetSafe converts a row's value to the type of the default passed to
 * it, and returns that default if the table isn't open or the row has no value that suits the
 * type. Each row fills a single field, so the expected results show which field a type is read
 * from.
 */
#include "basic/config_control.h"

#include "basic/fresh_device.h"
#include "records/asset/texts.h"

namespace velmorine {

struct ConfigControlTest : FreshDevice {
    static GameConfigData Row(int64_t key) {
        GameConfigData row;
        row.code64 = key;
        return row;
    }
};

TEST_F(ConfigControlTest, ConvertsValuesOrReturnsDefault) {
    EXPECT_EQ(ConfigControl::GetSafe(7, 1), 7) << "before the table is open";

    GameConfigData integer = Row(1), decimal = Row(2), text = Row(3), flag = Row(4), color = Row(5),
                   hugeNumber = Row(6);
    integer.integerValue = 70000, decimal.floatValue = -2.9f, text.stringValue = "00FF00FF", flag.booleanValue = true;
    color.integerValue = int32_t(0xFF0000FF), hugeNumber.floatValue = 3e9f;
    Open<GameConfigData>({integer, decimal, text, flag, color, hugeNumber});

    EXPECT_EQ(ConfigControl::GetSafe(0, 1), 70000);
    // Integers are narrowed rather than refused: 70000 - 65536 = 4464.
    EXPECT_EQ(ConfigControl::GetSafe(int16_t(0), 1), 4464);
    EXPECT_EQ(ConfigControl::GetSafe(0.f, 1), 70000.f);
    EXPECT_EQ(ConfigControl::GetSafe(0, 2), -2);
    EXPECT_EQ(ConfigControl::GetSafe(0., 2), double(-2.9f));
    EXPECT_EQ(ConfigControl::GetSafe("", 3), "00FF00FF");
    EXPECT_EQ(ConfigControl::GetSafe(false, 4), true);
    EXPECT_EQ(ConfigControl::GetSafe(host::Color32{}, 5), (host::Color32{255, 0, 0, 255}));
    // Text is read as two hexadecimal digits each for red, green, blue and alpha.
    EXPECT_EQ(ConfigControl::GetSafe(host::Color32{}, 3), (host::Color32{0, 255, 0, 255}));
    EXPECT_EQ(ConfigControl::GetSafe(int64_t(0), 6), 3'000'000'000);

    // 3e9 exceeds the int maximum of 2147483647, so the default 5 comes back, while int64_t above
    // can hold it.
    EXPECT_EQ(ConfigControl::GetSafe(5, 6), 5) << "too large for an int";
    EXPECT_EQ(ConfigControl::GetSafe(false, 1), false);
    EXPECT_EQ(ConfigControl::GetSafe("none", 1), "none");
    EXPECT_EQ(ConfigControl::GetSafe(8, 3), 8);
    EXPECT_EQ(ConfigControl::GetSafe(host::Color32{1, 2, 3, 4}, 4), (host::Color32{1, 2, 3, 4}));
}

}
