#pragma once
#include <cstdint>
#include <optional>
#include <string>

namespace velmorine {

// What the rows of all master-data sheets have in common. In a row, a time is in Unix milliseconds, a "text id" is the
// code of a LocaleData row, an "item code" that of a ProvidableItemData row, and a "media reference" is either the code
// of a URLs row or a full address.

struct IAsset {
    int16_t code = 0;
    static void Fields(auto& f) { f("code", &IAsset::code); }
};

struct IAsset64 {
    int64_t code64 = 0;
    static void Fields(auto& f) { f("code", &IAsset64::code64); }
};

inline int16_t KeyOf(const IAsset& row) { return row.code; }
inline int64_t KeyOf(const IAsset64& row) { return row.code64; }

// Parts that shared lists, rewards and periods read. Each row names their members under its own JSON names.

struct ISorted {
    int16_t index = 0;  // display order
};

struct IProduct {
    int64_t item = 0;      // item code
    int64_t itemName = 0;  // text id
    int32_t quantity = 0;
};

struct ITiming {  // a side without a time is open
    std::optional<int64_t> timeStartAt, timeEndAt;
};

}
