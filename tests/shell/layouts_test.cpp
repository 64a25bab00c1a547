/*
 * Expects no errors in the layouts of two folders, after registering the shell's types.
 */
#include "support/layouts.h"

#include "shell/register.h"

#include <gtest/gtest.h>

namespace velmorine {

TEST(Layouts, SharedLayoutsHaveNoErrors) {
    RegisterShell();
    Player player;
    for (auto folder : {"", "widgets"}) EXPECT_EQ(FindLayoutErrors(player, folder), "") << folder;
}

}
