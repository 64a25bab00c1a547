#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

// The layers listed in CMakeLists.txt, from the lowest up: the folders of src/, and server/. Files in src/ may only
// include headers from their own layer and lower ones. Subfolders that aren't listed belong to their parent folder.
static const std::vector<std::string> layers = [] {
    std::vector<std::string> folders;
    std::istringstream names(FOLDERS);
    for (std::string name; names >> name;) folders.push_back(name);
    return folders;
}();

static size_t LayerOf(std::string file) {  // `file` is a path such as "host/draw/atlas.h"
    while (!std::ranges::count(layers, file) && file.find('/') != file.npos) file.resize(file.rfind('/'));
    return std::ranges::find(layers, file) - layers.begin();
}

// Returns the feature that a file belongs to, such as "screens/cards", or an empty string. Only the feature itself may
// include its headers.
static std::string FeatureOf(const std::string& file) {
    return file.starts_with("screens/") && std::ranges::count(file, '/') > 1 ? file.substr(0, file.find('/', 8)) : "";
}

TEST(Source, IncludesOnlyFromLowerLayers) {
    const std::string source = SOURCES "/src";
    int includes = 0;
    for (auto& entry : std::filesystem::recursive_directory_iterator(source)) {
        if (!entry.is_regular_file()) continue;
        const std::string file = std::filesystem::relative(entry, source);
        ASSERT_LT(LayerOf(file), layers.size()) << file << " is in a folder that CMakeLists.txt doesn't list";
        std::ifstream stream(entry.path());
        for (std::string line; std::getline(stream, line);)
            if (line.starts_with("#include \"")) {
                const std::string header = line.substr(10, line.rfind('"') - 10);
                EXPECT_LE(LayerOf(header), LayerOf(file)) << file << " includes " << header;
                if (!FeatureOf(header).empty()) EXPECT_EQ(FeatureOf(header), FeatureOf(file)) << file;
                ++includes;
            }
    }
    EXPECT_GT(includes, 0);
}
