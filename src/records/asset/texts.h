#pragma once
#include "records/asset/row.h"

#include <vector>

namespace velmorine {

// A text and its translations. `code64` is its TextId.
struct LocaleData : IAsset64 {
    std::string koKR, jaJP, enUS, esES, ptPT, arAR, trTR, idID;
    static void VisitFields(auto& visit) {
        IAsset64::VisitFields(visit);
        visit("koKR", &LocaleData::koKR), visit("jaJP", &LocaleData::jaJP), visit("enUS", &LocaleData::enUS);
        visit("esES", &LocaleData::esES), visit("ptPT", &LocaleData::ptPT), visit("arAR", &LocaleData::arAR);
        visit("trTR", &LocaleData::trTR), visit("idID", &LocaleData::idID);
    }
};

struct PopupLocaleData : IAsset64 {
    TextId icon = 0, title = 0;
    std::vector<TextId> msgs, btns;
    static void VisitFields(auto& visit) {
        IAsset64::VisitFields(visit);
        visit("icon", &PopupLocaleData::icon), visit("title", &PopupLocaleData::title);
        visit("msgs", &PopupLocaleData::msgs), visit("btns", &PopupLocaleData::btns);
    }
};

// A configuration setting. `code64` is its key. Usually, only one of the four values is set.
struct GameConfigData : IAsset64 {
    std::string stringValue;  // empty if this row has no text value
    std::optional<int32_t> integerValue;
    std::optional<float> floatValue;
    std::optional<bool> booleanValue;
    static void VisitFields(auto& visit) {
        IAsset64::VisitFields(visit);
        visit("stringValue", &GameConfigData::stringValue), visit("integerValue", &GameConfigData::integerValue);
        visit("floatValue", &GameConfigData::floatValue), visit("booleanValue", &GameConfigData::booleanValue);
    }
};

}
