#pragma once
#include <string>
#include <vector>

namespace velmorine {

// Packaged files that a screen needs while it is open, and labels of what is to be loaded ahead.
struct AssetReferenceTable {
    std::vector<std::string> ReferenceTable, PreloadAssetLabels;
    static void Fields(auto& f) {
        f("referenceTable", &AssetReferenceTable::ReferenceTable);
        f("preloadAssetLabels", &AssetReferenceTable::PreloadAssetLabels);
    }
};

}
