#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// A text in all languages. `code64` is its TextId.
struct LocaleData : IAsset64 {
    std::string koKR, jaJP, enUS, esES, ptPT, arAR, trTR, idID;
    static void Fields(auto& f) {
        IAsset64::Fields(f);
        f("koKR", &LocaleData::koKR), f("jaJP", &LocaleData::jaJP), f("enUS", &LocaleData::enUS);
        f("esES", &LocaleData::esES), f("ptPT", &LocaleData::ptPT), f("arAR", &LocaleData::arAR);
        f("trTR", &LocaleData::trTR), f("idID", &LocaleData::idID);
    }
};

// The texts of a common popup.
struct PopupLocaleData : IAsset64 {
    TextId icon = 0, title = 0;
    std::vector<TextId> msgs, btns;
    static void Fields(auto& f) {
        IAsset64::Fields(f);
        f("icon", &PopupLocaleData::icon), f("title", &PopupLocaleData::title);
        f("msgs", &PopupLocaleData::msgs), f("btns", &PopupLocaleData::btns);
    }
};

// A configuration value. `code64` is its key. Usually, only one of the values is set.
struct GameConfigData : IAsset64 {
    std::string stringValue;  // empty if not set
    std::optional<int32_t> integerValue;
    std::optional<float> floatValue;
    std::optional<bool> booleanValue;
    static void Fields(auto& f) {
        IAsset64::Fields(f);
        f("stringValue", &GameConfigData::stringValue), f("integerValue", &GameConfigData::integerValue);
        f("floatValue", &GameConfigData::floatValue), f("booleanValue", &GameConfigData::booleanValue);
    }
};

}
