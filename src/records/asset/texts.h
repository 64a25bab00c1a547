#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// A text in all supported languages. `code64` is its TextId.
struct LocaleData : IAsset64 {
    std::string koKR, jaJP, enUS, esES, ptPT, arAR, trTR, idID;
    static void Fields(auto& field) {
        IAsset64::Fields(field);
        field("koKR", &LocaleData::koKR), field("jaJP", &LocaleData::jaJP), field("enUS", &LocaleData::enUS);
        field("esES", &LocaleData::esES), field("ptPT", &LocaleData::ptPT), field("arAR", &LocaleData::arAR);
        field("trTR", &LocaleData::trTR), field("idID", &LocaleData::idID);
    }
};

struct PopupLocaleData : IAsset64 {
    TextId icon = 0, title = 0;
    std::vector<TextId> msgs, btns;
    static void Fields(auto& field) {
        IAsset64::Fields(field);
        field("icon", &PopupLocaleData::icon), field("title", &PopupLocaleData::title);
        field("msgs", &PopupLocaleData::msgs), field("btns", &PopupLocaleData::btns);
    }
};

// A configuration value. `code64` is its key. Usually, only one of the values is set.
struct GameConfigData : IAsset64 {
    std::string stringValue;  // empty if this row has no text value
    std::optional<int32_t> integerValue;
    std::optional<float> floatValue;
    std::optional<bool> booleanValue;
    static void Fields(auto& field) {
        IAsset64::Fields(field);
        field("stringValue", &GameConfigData::stringValue), field("integerValue", &GameConfigData::integerValue);
        field("floatValue", &GameConfigData::floatValue), field("booleanValue", &GameConfigData::booleanValue);
    }
};

}
