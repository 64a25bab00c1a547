#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A file on the content server. A numeric MediaRef is the code of one of these rows.
struct URLs : IAsset64 {
    std::string url;
    std::string version;
    int64_t size = 0;  // bytes
    std::string modifiedAt;
    bool isExist = false;
    static void Fields(auto& field) {
        IAsset64::Fields(field);
        field("url", &URLs::url), field("version", &URLs::version), field("size", &URLs::size);
        field("modifiedAt", &URLs::modifiedAt), field("isExist", &URLs::isExist);
    }
};

// An item that players can receive or pay with. `code64` is its ItemCode.
struct ProvidableItemData : IAsset64 {
    ItemCategory category{};
    int16_t selectedCode = 0;  // code of the specific object, such as a profile picture
    static void Fields(auto& field) {
        IAsset64::Fields(field);
        field("category", &ProvidableItemData::category), field("selectedCode", &ProvidableItemData::selectedCode);
    }
};

struct ExtraResourceData : IAsset {
    MediaRef url;
    static void Fields(auto& field) { IAsset::Fields(field), field("url", &ExtraResourceData::url); }
};

// A range of characters that players may enter.
struct InputCharRangeData : IAsset {
    std::string min, max;  // first and last character, as hexadecimal code points
    static void Fields(auto& field) {
        IAsset::Fields(field);
        field("min", &InputCharRangeData::min), field("max", &InputCharRangeData::max);
    }
};

struct NationData : IAsset {
    TextId name = 0;
    MediaRef nationImage;  // the flag
    static void Fields(auto& field) {
        IAsset::Fields(field);
        field("name", &NationData::name), field("flagImage", &NationData::nationImage);
    }
};

struct HelpData : IAsset, ISorted {
    int16_t group = 0;  // section of the help menu
    TextId groupName = 0, tabTitle = 0, contentTitle = 0;
    std::string contentsKR, contentsUS, contentsJP;  // JSON list of HelpContent
    static void Fields(auto& field) {
        IAsset::Fields(field);
        field("group", &HelpData::group), field("groupName", &HelpData::groupName);
        field("tabTitle", &HelpData::tabTitle), field("contentTitle", &HelpData::contentTitle);
        field("contentsKR", &HelpData::contentsKR), field("contentsUS", &HelpData::contentsUS);
        field("contentsJP", &HelpData::contentsJP), field("orderIndex", &HelpData::index);
    }
};

struct WordFilterData : IAsset {
    std::string keyword;
    static void Fields(auto& field) { IAsset::Fields(field), field("keyword", &WordFilterData::keyword); }
};

}
