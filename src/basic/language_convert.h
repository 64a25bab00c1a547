#pragma once
#include "records/enums.h"

#include <string_view>

namespace velmorine {

struct LanguageConvert {
    // Converts a device's language code to a language of the game. Codes other than "ko" and "ja" become English.
    static Language ConvertLanguage(std::string_view device) {
        return device == "ja" ? Language::Japanese : device == "ko" ? Language::Korean : Language::English;
    }
    // Returns the language code for URLs and web pages, such as "ko".
    static const char* GetLanguageCode(Language language) {
        return language == Language::Korean ? "ko" : language == Language::English ? "en" : "ja";
    }
};

}
