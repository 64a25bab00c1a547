#include "support/layouts.h"

#include "shell/register.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Layouts, OfTheGroundAreSound) {  // those of the features are tested beside them
    RegisterShell();
    Player player;
    for (auto folder : {"", "widgets"}) EXPECT_EQ(FaultsOfLayouts(player, folder), "") << folder;
}

}
