// Creates b.json, which contains the configuration and all texts from content/texts. README.md in that folder describes
// the format.
#include "basic/basic_data.h"
#include "csv.h"
#include "foundation/json.h"
#include "words.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>

namespace velmorine::content {
namespace {

constexpr int64_t firstPopupTextCode = 10'000'000'000;  // the codes of the texts in popup N start at this + 100 N + 1

// A multiset ignores the order but not the number of uses. "{0} of {1}" therefore matches "{1}:
// {0}", while "{0} {0}" doesn't match "{0}".
std::multiset<std::string> FindPlaceholders(const std::string& text) {
    std::multiset<std::string> placeholders;
    for (size_t openBrace = 0; (openBrace = text.find('{', openBrace)) != std::string::npos; openBrace++)
        placeholders.insert(text.substr(openBrace, text.find('}', openBrace) + 1 - openBrace));
    return placeholders;
}

int64_t ParseCode(const std::string& text) {
    int64_t code = 0;
    if (!SetText(ValueOf(code), text)) throw std::runtime_error(fmt::format("\"{}\" is not a valid code", text));
    return code;
}

// Collects the rows of all files in one object, so codes are unique across files and not just
// within one. CheckReusedTexts() must run after the last row.
class Texts {
public:
    void AddRow(const CsvRow& cells) {
        // A code alone starts a normal text. With a word after it, as in "12 title", the row is a
        // part of popup 12.
        const size_t space = cells[0].find(' ');
        const int64_t code = ParseCode(cells[0].substr(0, space));
        if (space == std::string::npos) AddText(code, cells);
        else AddToPopup(code, cells[0].substr(space + 1), cells);
    }

    void AddSetting(const CsvRow& cells) {
        const int64_t settingKey = ParseCode(cells[0]);
        if (cells.size() < 2 || cells[1].empty()) throw std::runtime_error("a setting needs a key and a value");
        if (!settingKeys_.insert(settingKey).second)
            throw std::runtime_error(fmt::format("the key {} is used twice", settingKey));
        GameConfigData& row = data.config.emplace_back();
        row.code64 = settingKey;
        int32_t integer = 0;
        float decimal = 0;
        bool boolean = false;
        // The first type that accepts the value wins, so the order matters: 5 is a valid decimal
        // too and would end up in floatValue if that came first.
        if (SetText(ValueOf(integer), cells[1])) row.integerValue = integer;
        else if (SetText(ValueOf(decimal), cells[1])) row.floatValue = decimal;
        else if (SetText(ValueOf(boolean), cells[1])) row.booleanValue = boolean;
        else row.stringValue = cells[1];
    }

    // Can't happen while reading, because a popup may refer to a text in a later row or file.
    void CheckReusedTexts() const {
        for (auto& [textCode, popupCode] : reusedTexts_)
            if (!textCodes_.contains(textCode))
                throw std::runtime_error(
                    fmt::format("popup {} uses text {}, which does not exist", popupCode, textCode));
    }

    BasicData data;

private:
    void AddText(int64_t code, const CsvRow& cells) {
        // Of the three languages, 0 or 3 may be empty, and both are divisible by 3; 1 or 2 are
        // not. The size is tested first because the range needs four cells.
        if (cells.size() < 4 || std::ranges::count(cells.begin() + 1, cells.begin() + 4, "") % 3 != 0)
            throw std::runtime_error("a text needs a code, and either all three languages or none");
        if (!textCodes_.insert(code).second) throw std::runtime_error(fmt::format("the code {} is used twice", code));
        const auto placeholders = FindPlaceholders(cells[3]);
        if (FindPlaceholders(cells[1]) != placeholders || FindPlaceholders(cells[2]) != placeholders)
            throw std::runtime_error("placeholders in {…} must be the same in all languages");
        LocaleData& row = data.locale.emplace_back();
        row.code64 = code;
        row.koKR = WithLineBreaks(cells[1]), row.jaJP = WithLineBreaks(cells[2]), row.enUS = WithLineBreaks(cells[3]);
    }

    void AddToPopup(int64_t popupCode, const std::string& type, const CsvRow& cells) {
        // The current size is the index that a new popup is about to get. An index stays valid
        // while the vector grows, unlike a pointer.
        auto [entry, isNew] = popupIndices_.try_emplace(popupCode, data.popupLocale.size());
        if (isNew) data.popupLocale.emplace_back().code64 = popupCode;
        PopupLocaleData& popup = data.popupLocale[entry->second];
        // Numbers the parts in the order of their rows. If popup 12 already has an icon, a title
        // and one message, the next part gets 10000001204. Reused texts take up a number too.
        // There is room for 100 parts; the next one would get the first code of popup 13.
        int64_t textCode = firstPopupTextCode + 100 * popupCode + 1 + (popup.icon != 0) + (popup.title != 0) +
                           int64_t(popup.msgs.size() + popup.btns.size());
        // "#5" refers to text 5 and adds no text. The popup is remembered only for the error
        // message, so it doesn't matter that a later popup replaces it.
        if (cells.size() > 1 && cells[1].starts_with('#'))
            reusedTexts_[textCode = ParseCode(cells[1].substr(1))] = popupCode;
        else AddText(textCode, cells);
        // Title and icon may appear once, and a second one ends in the error below. Messages and
        // buttons can repeat and keep the order of their rows.
        if (type == "title" && !popup.title) popup.title = textCode;
        else if (type == "message") popup.msgs.push_back(textCode);
        else if (type == "button") popup.btns.push_back(textCode);
        else if (type == "icon" && !popup.icon) popup.icon = textCode;
        else throw std::runtime_error(fmt::format("popup {}: unknown or repeated part \"{}\"", popupCode, type));
    }

    std::set<int64_t> textCodes_, settingKeys_;
    std::map<int64_t, size_t> popupIndices_;  // popup code → index in data.popupLocale
    std::map<int64_t, int64_t> reusedTexts_;  // text code → code of a popup that reuses the text
};

std::vector<File> MakeTextsAndConfig(const BuildContext& context, const std::vector<std::string>& paths) {
    Texts texts;
    for (auto& path : paths)
        ReadCsv(context, path, [&](const CsvRow&, const CsvRow& cells) {
            if (path.ends_with("/config.csv")) texts.AddSetting(cells);
            else texts.AddRow(cells);
        });
    texts.CheckReusedTexts();
    return {{"qv/data/b.json", WriteJson(ValueOf(texts.data)).dump()}};
}

}

void PlanTexts(BuildContext& context) {
    const auto paths = context.FindFiles("content/texts", ".csv");
    // The job captures copies of the paths and of `checkout` and creates its own context, so it
    // doesn't depend on `context` still existing when it runs.
    context.jobs.push_back(
        {.name = "basic", .inputs = paths, .settings = {}, .createFiles = [paths, checkout = context.checkout] {
             return MakeTextsAndConfig(BuildContext(checkout), paths);
         }});
}

}
