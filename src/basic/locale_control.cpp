/*
 * Keeps the player's language in the preferences and resolves text codes against the text tables
 * in that language. Open() builds the list of available languages, settles which one is in use and
 * then connects the host's text lookup to TryParseString(). Popup lookups take two steps: a popup
 * row supplies text codes, which then go through the plain GetString(). Failed lookups return a
 * reference to one shared empty string. Open() reads a configuration setting, so the configuration
 * table has to be loaded before it for that setting to count.
 */
#include "basic/locale_control.h"

#include "basic/config_control.h"
#include "basic/language_convert.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "host/device/device.h"
#include "host/draw/text_layout.h"
#include "host/layout/layout.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <set>

namespace velmorine {
namespace {

using network::Storage;

struct State {
    bool isOpened = false;
    std::vector<Language> allowedLanguages;
    // The views aren't copied, so the first part must be a string literal or something else that
    // outlives the set.
    std::set<std::pair<std::string_view, int64_t>> loggedCodes;
} state;

const std::string emptyText;

const std::string& LogMissingText(std::string_view kind, int64_t code) {
    // `second` is true only for a new pair, so a text and a popup with the same code are each
    // logged once until Close() clears the set.
    if (state.loggedCodes.emplace(kind, code).second) Log("there is no {} {}", kind, code);
    return emptyText;
}

std::string LocaleData::* TextMember(Language language) {
    switch (language) {
        case Language::Korean: return &LocaleData::koKR;
        case Language::English: return &LocaleData::enUS;
        case Language::Spanish: return &LocaleData::esES;
        case Language::Portuguese: return &LocaleData::ptPT;
        case Language::Japanese: return &LocaleData::jaJP;
        // Language::None ends up here too. GetString() then returns the empty text without logging
        // anything.
        default: return nullptr;
    }
}

// The text language affects the shapes of Chinese characters, line breaks and the width of spaces.
void UpdateFontLanguage() {
    const Language language = LocaleControl::LanguageBuiltInType();
    host::textLanguage = language == Language::Korean ? "ko" : language == Language::Japanese ? "ja" : "en";
}

void InitializeLanguage() {
    const Language language = LocaleControl::LanguageBuiltInType();
    if (!ConfigControl::GetSafe(false, GameConfig::TAIWAN_IS_OPEN)) {
        // While the setting is off or absent, English is the only stored choice that survives; a
        // stored Japanese or an unset language is overwritten with Korean.
        if (language != Language::English) LocaleControl::SetLanguageBuiltInType(Language::Korean);
    } else if (language == Language::None) {  // nothing has been selected yet: use the device's language
        LocaleControl::SetLanguageBuiltInType(LanguageConvert::ConvertLanguage(host::Device::Language()));
    }
}

}

void LocaleControl::Open(std::string_view allowLanguage) {
    Close();
    state.isOpened = true;
    const auto addLanguage = [](Language language) {
        // Skips languages that are already listed, so the three fixed ones below aren't added
        // twice.
        if (!IsOpenLanguage(language)) state.allowedLanguages.push_back(language);
    };
    // The list follows the language numbers, not the order in the string: "7,1" puts 1 before 7.
    for (int languageNumber = int(Language::None); languageNumber <= int(Language::Japanese); ++languageNumber)
        if (allowLanguage.find(std::to_string(languageNumber)) != allowLanguage.npos)
            addLanguage(Language(languageNumber));
    for (Language language : {Language::Korean, Language::Japanese, Language::English}) addLanguage(language);
    InitializeLanguage();
    // Needed even after InitializeLanguage(), which doesn't call the setter when it keeps the
    // stored language.
    UpdateFontLanguage();
    host::getTextByCode = [](std::string_view code) { return TryParseString(code); };
}

// Clears only what is in memory. The chosen language stays in the preferences.
void LocaleControl::Close() { state = {}; }
bool LocaleControl::IsOpened() { return state.isOpened; }
const std::vector<Language>& LocaleControl::AllowList() { return state.allowedLanguages; }
bool LocaleControl::IsOpenLanguage(Language language) { return std::ranges::count(state.allowedLanguages, language); }

int16_t LocaleControl::LanguageCode() { return static_cast<int16_t>(Preferences::GetInt("language", -1)); }
void LocaleControl::SetLanguageCode(int16_t code) {
    // Must come before UpdateFontLanguage(), which reads the language back from the preferences.
    Preferences::SetInt("language", code);
    UpdateFontLanguage();
}

const std::string& LocaleControl::GetString(int64_t code, Language language) {
    const auto textMember = TextMember(language);
    const bool hasText = code != 0;  // 0 stands for "no text"
    if (!textMember || !hasText || !Storage<int64_t, LocaleData>::IsOpened()) return emptyText;
    const LocaleData* row = Storage<int64_t, LocaleData>::TryFind(code);
    // A row whose text is empty in this language is returned as it is; no other language is tried.
    return row ? row->*textMember : LogMissingText("text", code);
}

const std::string& LocaleControl::GetString(int64_t code, Language language, LocaleType type, int index) {
    if (type == LocaleType::None) return GetString(code, language);
    if (!Storage<int64_t, PopupLocaleData>::IsOpened()) return emptyText;
    const PopupLocaleData* popup = Storage<int64_t, PopupLocaleData>::TryFind(code);
    if (!popup) return LogMissingText("popup text", code);
    if (type == LocaleType::Icon) return GetString(popup->icon, language);
    if (type == LocaleType::Title) return GetString(popup->title, language);
    const auto& texts = type == LocaleType::Button ? popup->btns : popup->msgs;
    // std::ssize() is signed, so `index` is compared without a conversion to unsigned. With two
    // messages, 0 and 1 are valid, while -1 and 2 give the empty text.
    return index >= 0 && index < std::ssize(texts) ? GetString(texts[index], language) : emptyText;
}

const std::string& LocaleControl::TryParseString(std::string_view code, Language language, LocaleType type, int index) {
    const auto number = ParseInteger(code);
    return number ? GetString(*number, language, type, index) : emptyText;
}

const char* LocaleControl::BuiltInText(const char* korean, const char* japanese, const char* english) {
    // Needs only the preferences and the device, so it also works before Open(). Spanish and
    // Portuguese get the English text.
    Language language = LanguageBuiltInType();
    if (language == Language::None) language = LanguageConvert::ConvertLanguage(host::Device::Language());
    return language == Language::Korean ? korean : language == Language::Japanese ? japanese : english;
}

}
