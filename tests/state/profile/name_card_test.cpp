/*
 * Checks that a parsed JSON list keeps its order and counts, and that of the types tried here only
 * type 0 reads a numeric target as a music code and only type 3 yields a card.
 */
#include "state/profile/name_card.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace velmorine {

TEST(NameCardStatisticsTest, OnlySomeTypesReferToSongOrCard) {
    const char* response = R"([{"type":-1,"count":1,"target":7},{"type":0,"count":2,"target":7},
        {"type":1,"count":3,"target":null},{"type":3,"count":4,"target":{"card":7}},{"type":6,"count":5,"target":7}])";
    const auto list = std::make_shared<const nlohmann::json>(nlohmann::json::parse(response));
    std::string text;
    for (const NameCardStatistics& entry : NameCardStatistics::CreateList(list))
        text += fmt::format("{}:{}{} ", entry.Count, entry.music, entry.Card ? " and a card" : "");
    EXPECT_EQ(text, "1:-1 2:7 3:-1 4:-1 and a card 5:-1 ");
}

}
