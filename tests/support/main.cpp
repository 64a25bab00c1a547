#include "foundation/folders.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

// Each test program uses its own temporary folder. Tests can then run in parallel, and never touch a player's data.
int main(int count, char** arguments) {
    std::string folder = std::filesystem::temp_directory_path() / "velmorine_test.XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    setenv("TEST_TMPDIR", folder.c_str(), true);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", true);  // otherwise, SDL catches the signals that would end a hanging test
    velmorine::Folders::persistent = folder + "/persistent/", velmorine::Folders::cache = folder + "/cache/";
    testing::InitGoogleTest(&count, arguments);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
