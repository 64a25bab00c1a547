#pragma once
#include "records/asset/texts.h"

namespace velmorine {

// Configuration and texts that the game uses until the master data is loaded. Stored in b.json.
struct BasicData {
    std::vector<GameConfigData> config;
    std::vector<LocaleData> locale;
    std::vector<PopupLocaleData> popupLocale;
    static void VisitFields(auto& visit) {
        visit("config", &BasicData::config), visit("locale", &BasicData::locale);
        visit("popupLocale", &BasicData::popupLocale);
    }
};

}
