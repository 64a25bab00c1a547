/*
 * Turns a pack's percentages into probabilities and draws cards with them. CalculateChances()
 * builds one list for the grades and one for the cards, and DrawCards() makes two independent
 * draws from them for each card. The lists are built once per request, so all its draws share the
 * same odds.
 */
#include "card_packs.h"

#include "cards.h"
#include "foundation/math/random.h"
#include "records/asset/lists.h"

#include <algorithm>

namespace velmorine::server {
namespace {

// Entries without a positive weight are dropped first, so they can't be drawn. An empty list stays
// empty. Weights 70, 25 and 0 become 70/95 and 25/95.
template <class T> void Normalize(std::vector<std::pair<T, double>>& weightedValues) {
    std::erase_if(weightedValues, [](auto& entry) { return entry.second <= 0; });
    double sum = 0;
    for (auto& [value, weight] : weightedValues) sum += weight;
    for (auto& [value, weight] : weightedValues) weight /= sum;
}

template <class T> T DrawRandomValue(const std::vector<std::pair<T, double>>& weightedValues) {
    double roll = SystemExtension::RandomValueSafe();
    // With probabilities 0.7 and 0.3, a roll of 0.8 leaves 0.1 after the first entry and falls
    // below 0 at the second.
    for (auto& [value, probability] : weightedValues)
        if ((roll -= probability) < 0) return value;
    // Rounding can leave the sum slightly below 1, so a high roll may pass every entry. The list
    // must not be empty.
    return weightedValues.back().first;
}

}

PackChances CalculateChances(const Content& content, const CardPackData& pack, int64_t now) {
    using enum CardGrade;
    PackChances chances{.grades = {{R, pack.chanceR},
                                   {S, pack.chanceS},
                                   {A, pack.chanceA},
                                   {B, pack.chanceB},
                                   {C, pack.chanceC},
                                   {N, pack.chanceN}},
                        .cards = {}};
    const std::vector<int16_t> themes = ReadCodes(pack.themes);
    int typeCounts[3] = {};  // number of normal, signed and prism cards in `chances.cards`
    for (const CardData& card : content.Rows(cardDesignSheet))
        if (!card.benefitOnly && IsActive(card, now) && (themes.empty() || std::ranges::count(themes, card.theme)))
            chances.cards.emplace_back(&card, 0), ++typeCounts[size_t(card.type)];
    const double typeWeights[] = {100 - pack.signedCards - pack.prismCards, pack.signedCards, pack.prismCards};
    // The cards of a type share its percentage equally: 5 percent for 10 signed cards gives 0.5
    // each. If a type has no cards, Normalize() spreads its share over the others in proportion.
    for (auto& [card, weight] : chances.cards)
        weight = typeWeights[size_t(card->type)] / typeCounts[size_t(card->type)];
    Normalize(chances.grades), Normalize(chances.cards);
    return chances;
}

std::vector<CardPick> DrawCards(const RequestContext& context, const CardPackData& pack, int quantity) {
    const PackChances chances = CalculateChances(context.content, pack, context.now);
    // Rejects a pack without a positive grade chance or without a card to draw, because
    // DrawRandomValue() needs at least one entry.
    Require(!chances.grades.empty() && !chances.cards.empty());
    std::vector<CardPick> picks;
    for (int i = 0; i < quantity; ++i)
        picks.emplace_back(DrawRandomValue(chances.cards)->code, DrawRandomValue(chances.grades));
    return picks;
}

std::vector<CardPick> DrawCards(const RequestContext& context, ItemCategory pack, int quantity) {
    return DrawCards(context, context.RequireRow(cardPackSheet, int16_t(pack)), quantity);
}

}
