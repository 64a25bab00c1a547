#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// One item of what a product grants.
struct PackageEntry {
    ItemCode item = 0;
    int32_t quantity = 0;
    int32_t bonus = 0;  // on top of the quantity
    static void Fields(auto& f) {
        f("p", &PackageEntry::item), f("q", &PackageEntry::quantity), f("b", &PackageEntry::bonus);
    }
};

struct RewardEntry {
    int32_t item = 0;
    int32_t quantity = 0;
    bool isEnabled = false;
    static void Fields(auto& f) {
        f("p", &RewardEntry::item), f("q", &RewardEntry::quantity), f("b", &RewardEntry::isEnabled);
    }
};

// One picture of a help page, with the text below it.
struct HelpContent {
    MediaRef image;
    TextId description = 0;
    static void Fields(auto& f) { f("image", &HelpContent::image), f("description", &HelpContent::description); }
};

// An empty text gives an empty list. What cannot be read is logged and left out. A number counts as 0 then, since each
// has its place; a code doesn't: 0 is one, too.
std::vector<int16_t> ReadNumbers(const NumberList& list);
std::vector<int16_t> ReadCodes(const NumberList& list);
std::vector<PackageEntry> ReadPackage(const PackageList& list);
std::vector<RewardEntry> ReadRewards(const RewardList& list);
std::vector<HelpContent> ReadHelp(const std::string& contents);

// What a row grants.
struct RewardItems {
    explicit RewardItems(const RewardList& list) : rewardItems(ReadRewards(list)) {}
    const std::vector<RewardEntry> rewardItems;
    int ItemCount() const { return int(rewardItems.size()); }
    // 0 beyond the end.
    int GetQuantity(int item) const { return item >= 0 && item < ItemCount() ? rewardItems[size_t(item)].quantity : 0; }
};

}
