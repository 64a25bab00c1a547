/*
 * Checks that rows of room lines are grouped by artist and then by set, and that the groups are
 * gone after closing.
 */
#include "state/profile/my_room_data.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(RoomLines, GroupsLinesByMemberAndSet) {
    using Lines = network::Storage<int64_t, MyRoomData>;
    std::vector<MyRoomData> rows;
    const auto addLine = [&](int16_t artist, int16_t set, int index) {
        MyRoomData& row = rows.emplace_back();
        row.code64 = int64_t(rows.size()), row.artist = artist, row.setCode = set, row.index = int16_t(index);
    };
    addLine(4, 3, 2), addLine(4, 1, 1), addLine(4, 3, 1), addLine(5, 7, 1);
    Lines::Open(rows);
    MyRoomDataWrapper::Open();
    const auto* category = MyRoomDataWrapper::GetCategory(4);
    ASSERT_TRUE(category);
    // Sets keep the order in which rows first name them, so 3 stays before 1.
    EXPECT_EQ(category->CodeList, (std::vector<int16_t>{3, 1}));
    const auto* set = category->GetDataList(3);
    ASSERT_TRUE(set && set->size() == 2);
    // Lines in a set are sorted by index: row 3 has index 1 and precedes row 1.
    EXPECT_EQ((*set)[0]->Code(), 3);
    EXPECT_EQ(MyRoomDataWrapper::GetDataList(5)->front()->Code(), 4);
    EXPECT_FALSE(MyRoomDataWrapper::GetDataList(6) || category->GetDataList(2));
    MyRoomDataWrapper::Close(), Lines::Close();
    EXPECT_FALSE(MyRoomDataWrapper::GetCategory(4));
}

}
