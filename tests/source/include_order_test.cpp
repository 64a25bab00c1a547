#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

// From the ground up: a folder includes only from itself and from those before it. A folder inside one of these counts
// as that one, unless it has a place of its own.
static constexpr const char* order[] = {"foundation",
                                        "host/time",
                                        "host/task",
                                        "host/web",
                                        "host/draw",
                                        "host/device",
                                        "host/object",
                                        "host/video",
                                        "host/services",
                                        "host/layout",
                                        "host/input",
                                        "host/canvas",
                                        "host/clips",
                                        "host",
                                        "native",
                                        "engine_ext",
                                        "widgets",
                                        "network/model",
                                        "network/storage",
                                        "network/wire",
                                        "masterdata/tunables",
                                        "masterdata/basic",
                                        "shell",
                                        "network",
                                        "masterdata",
                                        "play",
                                        "shared_ui",
                                        "stage",
                                        "server",
                                        "app"};

static size_t Row(std::string folder) {  // of "host/draw/atlas.h"
    size_t row = std::size(order);
    while (row == std::size(order) && folder.find('/') != std::string::npos) {
        folder.resize(folder.rfind('/'));
        row = std::find(std::begin(order), std::end(order), folder) - std::begin(order);
    }
    return row;
}

TEST(Source, IncludesOnlyFromTheGroundUp) {
    const std::string source = SOURCES "/src";
    int includes = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(source)) {
        if (!entry.is_regular_file()) continue;
        const std::string file = std::filesystem::relative(entry, source);
        ASSERT_LT(Row(file), std::size(order)) << file << " stands in a folder without a place in the order";
        std::ifstream stream(entry.path());
        for (std::string line; std::getline(stream, line);)
            if (line.starts_with("#include \"")) {
                const std::string included = line.substr(10, line.rfind('"') - 10);
                EXPECT_LE(Row(included), Row(file)) << file << " includes " << included;
                ++includes;
            }
    }
    EXPECT_GT(includes, 0);
}
