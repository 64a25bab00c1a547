#pragma once
#include "records/enums.h"

#include <string_view>

namespace velmorine {

struct LanguageConvert {
    // Converts a language code of the device, such as "ko".
    static Language ConvertLanguage(std::string_view device) {
        return device == "ja" ? Language::Japanese : device == "ko" ? Language::Korean : Language::English;
    }
    // The code that is used in web addresses.
    static const char* GetLanguageCode(Language language) {
        return language == Language::Korean ? "ko" : language == Language::English ? "en" : "ja";
    }
};

}
