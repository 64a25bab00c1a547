#pragma once
#include "records/asset/texts.h"

namespace velmorine {

// Configuration and texts that are available before the first download. They are stored in b.json.
struct BasicData {
    std::vector<GameConfigData> config;
    std::vector<LocaleData> locale;
    std::vector<PopupLocaleData> popupLocale;
    static void Fields(auto& f) {
        f("config", &BasicData::config), f("locale", &BasicData::locale), f("popupLocale", &BasicData::popupLocale);
    }
};

}
