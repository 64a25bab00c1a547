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

constexpr Sheet<ArtistData> artists{"artistdata"};
constexpr Sheet<ThemeData> themes{"themedata"};

}

std::string TellChances(const Content& content, Language language, int64_t now) {
    using Json = nlohmann::json;
    const auto text = [&](TextId code) -> std::string {
        const LocaleData* found = content.Find(texts, code);
        if (!found) return "";
        return language == Language::Korean ? found->koKR : language == Language::Japanese ? found->jaJP : found->enUS;
    };
    Json cards = Json::object(), packs = Json::array();
    for (const CardData& card : content.Rows(allCards)) {
        const ArtistData* artist = content.Find(artists, card.artist);
        const ThemeData* theme = content.Find(themes, card.theme);
        const URLs* picture = content.Find(urls, std::stoll("0" + card.cardImageSmall));
        cards[std::to_string(card.code)] = {{"name", text(card.cardName)},
                                            {"member", artist ? text(artist->localeName) : ""},
                                            {"theme", theme ? text(theme->localeName) : ""},
                                            {"picture", picture ? picture->url : ""}};
    }
    std::vector<CardPackData> sorted = content.Rows(cardPacks);
    std::ranges::sort(sorted, {}, &CardPackData::index);
    for (const CardPackData& pack : sorted) {
        const PackChances chances = ChancesOf(content, pack, now);
        Json& told = packs.emplace_back(Json{{"title", text(pack.title)}, {"description", text(pack.description)}});
        for (auto& [grade, share] : chances.grades)
            told["grades"].push_back({std::string(1, "CBASRN"[size_t(grade)]), 100 * share});
        for (auto& [card, share] : chances.cards) told["cards"].push_back({card->code, 100 * share});
    }
    return Json{{"cards", cards}, {"packs", packs}}.dump();
}

}
