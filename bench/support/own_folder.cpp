#include <cstdlib>
#include <filesystem>

// Each program has a folder of its own, as long as it runs, and leaves the player's alone. It is there before anything
// asks where they are.
[[gnu::constructor(101)]] static void MakeFolder() {
    static char folder[] = "/tmp/velmorine_bench.XXXXXX";
    if (!mkdtemp(folder)) std::abort();
    for (const char* name : {"TMPDIR", "XDG_DATA_HOME", "XDG_CACHE_HOME"}) setenv(name, folder, true);
}
[[gnu::destructor(101)]] static void RemoveFolder() {
    std::error_code fault;
    std::filesystem::remove_all(std::getenv("TMPDIR"), fault);
}
