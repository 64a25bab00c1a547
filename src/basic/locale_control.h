#pragma once
#include "records/enums.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

enum class LocaleType { None, Icon, Title, Button, Message };

// All texts that players read, by their codes, and the language that they chose. A text that is missing reads as empty;
// its code is logged once. What a look-up returns stays until the tables are opened again.
class LocaleControl {
public:
    // `allowLanguage` has the numbers of the languages on offer, beside the three that always are: "0,1,7".
    static void Open(std::string_view allowLanguage);
    static void Close();
    static bool IsOpened();
    static const std::vector<Language>& AllowList();
    static bool IsOpenLanguage(Language language);

    static int16_t LanguageCode();  // -1: none chosen yet
    static void SetLanguageCode(int16_t code);
    static Language LanguageBuiltInType() { return static_cast<Language>(LanguageCode()); }
    static void SetLanguageBuiltInType(Language language) { SetLanguageCode(static_cast<int16_t>(language)); }

    static const std::string& GetString(int64_t code) { return GetString(code, LanguageBuiltInType()); }
    static const std::string& GetString(int64_t code, Language language);

    // A part of a popup's texts; buttons and messages have an index.
    static const std::string& GetString(int64_t code, LocaleType type, int index) {
        return GetString(code, LanguageBuiltInType(), type, index);
    }
    static const std::string& GetString(int64_t code, Language language, LocaleType type, int index);

    // The same for a code that is written out.
    static const std::string& TryParseString(std::string_view code) {
        return TryParseString(code, LocaleType::None, 0);
    }
    static const std::string& TryParseString(std::string_view code, Language language) {
        return TryParseString(code, language, LocaleType::None, 0);
    }
    static const std::string& TryParseString(std::string_view code, LocaleType type, int index) {
        return TryParseString(code, LanguageBuiltInType(), type, index);
    }
    static const std::string& TryParseString(std::string_view code, Language language, LocaleType type, int index);

    // What must be said without the tables. Until a language is chosen, it is that of the device.
    static const char* BuiltIn(const char* korean, const char* japanese, const char* english);

    static constexpr std::string_view InfoTag = "=LC=:";  // a text with this in it counts as missing
};

}
