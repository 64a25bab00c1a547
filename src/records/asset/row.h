#pragma once
#include <cstdint>
#include <optional>
#include <string>

namespace velmorine {

// Types shared by the master data tables.

using TextId = int64_t;        // code of a LocaleData row
using ItemCode = int64_t;      // code of a ProvidableItemData row
using IconCode = int16_t;      // code of an ExtraResourceData row
using MediaRef = std::string;  // code of a URLs row, or a full URL
using UnixMs = int64_t;        // Unix time in milliseconds

// Lists stored as strings. The functions in lists.h parse them.
using NumberList = std::string;   // "1, 2, 3"
using PackageList = std::string;  // JSON list of PackageEntry
using RewardList = std::string;   // JSON list of RewardEntry

struct IAsset {
    int16_t code = 0;
    static void VisitFields(auto& visit) { visit("code", &IAsset::code); }
};

struct IAsset64 {
    int64_t code64 = 0;
    static void VisitFields(auto& visit) { visit("code", &IAsset64::code64); }
};

inline int16_t KeyOf(const IAsset& row) { return row.code; }
inline int64_t KeyOf(const IAsset64& row) { return row.code64; }

// Members shared by many row types. Some of their JSON names vary, so each row type lists them in its own
// VisitFields().

struct ISorted {
    int16_t index = 0;  // display order
};

struct IProduct {
    ItemCode item = 0;
    TextId itemName = 0;
    int32_t quantity = 0;
};

struct ITiming {  // a period, usually open-ended if the start or end is missing
    std::optional<UnixMs> timeStartAt, timeEndAt;
};

}
