/*
 * Writes the pack odds as JSON, with one object that describes every card by its code and a list
 * of packs that refer to these codes. The probabilities come from CalculateChances(), which
 * DrawCards() uses too, so a change there affects both. Missing texts, artists, themes and
 * pictures become empty strings.
 */
#include "chances.h"

#include "card_packs.h"
#include "cards.h"
#include "records/asset/artists.h"
#include "records/asset/reference.h"
#include "records/asset/texts.h"
#include "sheets.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<ArtistData> artistSheet{"artistdata"};
constexpr Sheet<ThemeData> themeSheet{"themedata"};

}

std::string WriteChancesJson(const Content& content, Language language, int64_t now) {
    using Json = nlohmann::json;
    const auto translate = [&](TextId code) -> std::string {
        const LocaleData* row = content.Find(textSheet, code);
        if (!row) return "";
        // Languages other than Korean and Japanese get the English text.
        return language == Language::Korean ? row->koKR : language == Language::Japanese ? row->jaJP : row->enUS;
    };
    Json cardsJson = Json::object(), packsJson = Json::array();
    for (const CardData& card : content.Rows(cardDesignSheet)) {
        const ArtistData* artist = content.Find(artistSheet, card.artist);
        const ThemeData* theme = content.Find(themeSheet, card.theme);
        // The leading zero turns an empty field into 0, where std::stoll would otherwise throw. It
        // doesn't alter other numbers: "012" is still 12.
        const URLs* picture = content.Find(urlSheet, std::stoll("0" + card.cardImageSmall));
        cardsJson[std::to_string(card.code)] = {{"name", translate(card.cardName)},
                                                {"member", artist ? translate(artist->localeName) : ""},
                                                {"theme", theme ? translate(theme->localeName) : ""},
                                                {"picture", picture ? picture->url : ""}};
    }
    // Sorts a copy, because the content is read-only.
    std::vector<CardPackData> sortedPacks = content.Rows(cardPackSheet);
    std::ranges::sort(sortedPacks, {}, &CardPackData::index);
    for (const CardPackData& pack : sortedPacks) {
        const PackChances chances = CalculateChances(content, pack, now);
        Json& packEntry = packsJson.emplace_back(
            Json{{"title", translate(pack.title)}, {"description", translate(pack.description)}});
        // The number of the grade selects its letter, so the string must follow the order of
        // CardGrade. Probabilities become percentages, such as 25 for 0.25. The first entry
        // creates the key, so a pack without grades doesn't have it.
        for (auto& [grade, probability] : chances.grades)
            packEntry["grades"].push_back({std::string(1, "CBASRN"[size_t(grade)]), 100 * probability});
        for (auto& [card, probability] : chances.cards) packEntry["cards"].push_back({card->code, 100 * probability});
    }
    return Json{{"cards", cardsJson}, {"packs", packsJson}}.dump();
}

}
