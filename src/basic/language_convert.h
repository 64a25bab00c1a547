#pragma once
#include "records/enums.h"

#include <string_view>

namespace velmorine {

struct LanguageConvert {
    // The game's language for that of a device, such as "ko".
    static Language ConvertLanguage(std::string_view device) {
        return device == "ja" ? Language::Japanese : device == "ko" ? Language::Korean : Language::English;
    }
    // As web addresses have it.
    static const char* GetLanguageCode(Language language) {
        return language == Language::Korean ? "ko" : language == Language::English ? "en" : "ja";
    }
};

}
