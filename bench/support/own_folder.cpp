#include <cstdlib>
#include <filesystem>

// Gives each benchmark program its own temporary folder, so that the player's files stay untouched. Runs before the
// program's own code reads these environment variables.
[[gnu::constructor(101)]] static void CreateTempFolder() {
    static char folder[] = "/tmp/velmorine_bench.XXXXXX";
    if (!mkdtemp(folder)) std::abort();
    for (const char* name : {"TMPDIR", "XDG_DATA_HOME", "XDG_CACHE_HOME"}) setenv(name, folder, true);
}
[[gnu::destructor(101)]] static void RemoveTempFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(std::getenv("TMPDIR"), ignored);
}
