#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// An item included in a product or reward.
struct PackageEntry {
    ItemCode item = 0;
    int32_t quantity = 0;
    int32_t bonus = 0;
    static void VisitFields(auto& visit) {
        visit("p", &PackageEntry::item), visit("q", &PackageEntry::quantity), visit("b", &PackageEntry::bonus);
    }
};

struct RewardEntry {
    int32_t item = 0;
    int32_t quantity = 0;
    bool isEnabled = false;
    static void VisitFields(auto& visit) {
        visit("p", &RewardEntry::item), visit("q", &RewardEntry::quantity), visit("b", &RewardEntry::isEnabled);
    }
};

// A help page: an image and its description.
struct HelpContent {
    MediaRef image;
    TextId description = 0;
    static void VisitFields(auto& visit) {
        visit("image", &HelpContent::image), visit("description", &HelpContent::description);
    }
};

// These functions parse lists in columns of the master data. They log invalid entries and skip them. Only ReadNumbers
// replaces them with 0 instead, so that the other numbers keep their positions.
std::vector<int16_t> ReadNumbers(const NumberList& list);
std::vector<int16_t> ReadCodes(const NumberList& list);
std::vector<PackageEntry> ReadPackage(const PackageList& list);
std::vector<RewardEntry> ReadRewards(const RewardList& list);
std::vector<HelpContent> ReadHelp(const std::string& contents);

struct RewardItems {
    explicit RewardItems(const RewardList& list) : rewardItems(ReadRewards(list)) {}
    const std::vector<RewardEntry> rewardItems;
    int ItemCount() const { return int(rewardItems.size()); }
    // `item` is an index into the list. Returns 0 if it is out of range.
    int GetQuantity(int item) const { return item >= 0 && item < ItemCount() ? rewardItems[size_t(item)].quantity : 0; }
};

}
