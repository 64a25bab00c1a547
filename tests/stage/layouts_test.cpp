#include "stage/stage.h"
#include "support/layouts.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Layouts, OfTheGroundAreSound) {  // those of the features are tested beside them
    RegisterStage();
    Player player;
    for (auto folder : {"", "stage", "shell", "widgets"})
        EXPECT_EQ(FaultsOfLayouts(player, folder), "") << folder;
}

}
