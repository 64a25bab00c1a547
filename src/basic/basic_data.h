#pragma once
#include "records/asset/texts.h"

namespace velmorine {

// Configuration and texts that are available before the first download. They are stored in b.json.
struct BasicData {
    std::vector<GameConfigData> config;
    std::vector<LocaleData> locale;
    std::vector<PopupLocaleData> popupLocale;
    static void Fields(auto& field) {
        field("config", &BasicData::config), field("locale", &BasicData::locale);
        field("popupLocale", &BasicData::popupLocale);
    }
};

}
