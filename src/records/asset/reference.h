#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A file or web page on the content server. If a MediaRef is a number, it is the code of one of these rows.
struct URLs : IAsset64 {
    std::string url;
    std::string version;
    int64_t size = 0;  // bytes
    std::string modifiedAt;
    bool isExist = false;
    static void VisitFields(auto& visit) {
        IAsset64::VisitFields(visit);
        visit("url", &URLs::url), visit("version", &URLs::version), visit("size", &URLs::size);
        visit("modifiedAt", &URLs::modifiedAt), visit("isExist", &URLs::isExist);
    }
};

// An item that players can receive or pay with. `code64` is its ItemCode.
struct ProvidableItemData : IAsset64 {
    ItemCategory category{};
    int16_t selectedCode = 0;  // selects a specific profile picture, card pack or membership; 0 for other items
    static void VisitFields(auto& visit) {
        IAsset64::VisitFields(visit);
        visit("category", &ProvidableItemData::category), visit("selectedCode", &ProvidableItemData::selectedCode);
    }
};

struct ExtraResourceData : IAsset {
    MediaRef url;
    static void VisitFields(auto& visit) { IAsset::VisitFields(visit), visit("url", &ExtraResourceData::url); }
};

// A range of characters that players may enter, for example in names.
struct InputCharRangeData : IAsset {
    std::string min, max;  // first and last character code, in hexadecimal
    static void VisitFields(auto& visit) {
        IAsset::VisitFields(visit);
        visit("min", &InputCharRangeData::min), visit("max", &InputCharRangeData::max);
    }
};

struct NationData : IAsset {
    TextId name = 0;
    MediaRef nationImage;  // the flag
    static void VisitFields(auto& visit) {
        IAsset::VisitFields(visit);
        visit("name", &NationData::name), visit("flagImage", &NationData::nationImage);
    }
};

struct HelpData : IAsset, ISorted {
    int16_t group = 0;  // section of the help menu
    TextId groupName = 0, tabTitle = 0, contentTitle = 0;
    std::string contentsKR, contentsUS, contentsJP;  // JSON list of HelpContent
    static void VisitFields(auto& visit) {
        IAsset::VisitFields(visit);
        visit("group", &HelpData::group), visit("groupName", &HelpData::groupName);
        visit("tabTitle", &HelpData::tabTitle), visit("contentTitle", &HelpData::contentTitle);
        visit("contentsKR", &HelpData::contentsKR), visit("contentsUS", &HelpData::contentsUS);
        visit("contentsJP", &HelpData::contentsJP), visit("orderIndex", &HelpData::index);
    }
};

struct WordFilterData : IAsset {
    std::string keyword;
    static void VisitFields(auto& visit) { IAsset::VisitFields(visit), visit("keyword", &WordFilterData::keyword); }
};

}
