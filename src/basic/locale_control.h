#pragma once
#include "records/enums.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

enum class LocaleType { None, Icon, Title, Button, Message };

// Looks up localised texts by code and stores the player's language. For unknown codes, returns an empty string and
// logs the code once. The returned references stay valid until the tables are closed or reopened.
class LocaleControl {
public:
    // `allowLanguage` lists the numbers of available languages, such as "0,1,7". Korean, Japanese and English are
    // always available.
    static void Open(std::string_view allowLanguage);
    static void Close();
    static bool IsOpened();
    static const std::vector<Language>& AllowList();
    static bool IsOpenLanguage(Language language);

    static int16_t LanguageCode();  // -1 until a language has been set
    static void SetLanguageCode(int16_t code);
    static Language LanguageBuiltInType() { return static_cast<Language>(LanguageCode()); }
    static void SetLanguageBuiltInType(Language language) { SetLanguageCode(static_cast<int16_t>(language)); }

    static const std::string& GetString(int64_t code) { return GetString(code, LanguageBuiltInType()); }
    static const std::string& GetString(int64_t code, Language language);

    // Returns one of a popup's texts. `index` selects one of its buttons or messages, and is ignored for the icon and
    // title.
    static const std::string& GetString(int64_t code, LocaleType type, int index) {
        return GetString(code, LanguageBuiltInType(), type, index);
    }
    static const std::string& GetString(int64_t code, Language language, LocaleType type, int index);

    // Like GetString(), but takes the code as a string. Returns an empty string if `code` isn't a number.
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

    // Selects a text for messages that must work without the text tables. Until a language has been set, uses the
    // device's language.
    static const char* BuiltInText(const char* korean, const char* japanese, const char* english);

    static constexpr std::string_view InfoTag = "=LC=:";  // marks the URL of a help image as missing
};

}
