/*
 * Checks that stored preferences survive a reload with their types, and that a file which cannot
 * be parsed is set aside instead of being lost. The steps build on one another in a temporary
 * folder, and the previous folder is put back at the end.
 */
#include "foundation/preferences.h"

#include "foundation/folders.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace velmorine {

TEST(Preferences, SurviveRestartAndDamagedFile) {
    const std::string previousFolder = std::exchange(Folders::persistent, testing::TempDir() + "preferences/");
    std::filesystem::remove_all(Folders::persistent);
    Preferences::Load();
    Preferences::SetInt("count", 7);
    Preferences::SetFloat("part", 2);  // must stay a float, even though 2 is a whole number
    Preferences::SetText("name", "유진 \xff");
    Preferences::Save();
    // This change is not saved, so the reload must bring back 7.
    Preferences::SetInt("count", 8);
    Preferences::Load();
    EXPECT_EQ(Preferences::GetInt("count"), 7);
    EXPECT_EQ(Preferences::GetFloat("part"), 2);
    EXPECT_TRUE(Preferences::GetText("name").starts_with("유진 "));
    EXPECT_EQ(Preferences::GetInt("name", 3), 3);

    std::ofstream(Folders::persistent + "preferences.json") << "{\"count\": 7, ";
    LogListener log;
    Preferences::Load();
    EXPECT_EQ(Preferences::GetInt("count", -1), -1);
    EXPECT_NE(log.lines.find("preferences.json"), std::string::npos);
    Preferences::SetInt("count", 9), Preferences::Save();
    // The cut-off text above is 13 bytes long, so the damaged file was kept whole.
    EXPECT_EQ(std::filesystem::file_size(Folders::persistent + "preferences.json.damaged"), 13);
    Folders::persistent = previousFolder;
}

}
