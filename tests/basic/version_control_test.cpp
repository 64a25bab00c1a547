/*
 * Checks how the game's version, 1.2.11, compares with a required minimum, and how server names
 * map to types. SetCutlineVersion leaves its result in the static IsLessVersion, so the first test
 * resets it at the end for the tests that follow.
 */
#include "basic/version_control.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(VersionControl, ComparesGameWithMinimumVersion) {
    // Parts are compared as numbers from the left: 1.3 is newer than 1.2.11 because 3 > 2,
    // whatever follows.
    for (auto [minimumVersion, isLess] : {std::pair{"1.2.10", false},
                                          {"1.2.11", false},
                                          {"1.2", false},
                                          {"0.9.99", false},
                                          {"1.2.12", true},
                                          {"1.3", true},
                                          {"2", true}}) {
        EXPECT_TRUE(VersionControl::SetCutlineVersion("9.9.9", minimumVersion));
        EXPECT_EQ(VersionControl::IsLessVersion, isLess) << minimumVersion;
    }
    // A minimum that can't be parsed keeps the previous result, here true from "2".
    EXPECT_FALSE(VersionControl::SetCutlineVersion("1", "1.x"));
    EXPECT_TRUE(VersionControl::IsLessVersion) << "must not change";
    VersionControl::IsLessVersion = false;
}

TEST(VersionControl, RecognisesServerTypes) {
    EXPECT_STREQ(VersionControl::ServerCode(), "live");
    EXPECT_EQ(VersionControl::GetServerType("dev-experiment"), ServerType::DevBeta);
    EXPECT_EQ(VersionControl::GetServerType("review"), ServerType::Review);
    EXPECT_EQ(VersionControl::GetServerType("prev"), ServerType::Unknown);
    EXPECT_EQ(VersionControl::VersionStringDevelopment("D", 568), "D-1.2.11(568)-.live");
}

}
