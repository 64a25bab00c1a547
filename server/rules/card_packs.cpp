#include "card_packs.h"

#include "cards.h"
#include "foundation/math/random.h"
#include "records/asset/lists.h"

#include <algorithm>

namespace velmorine::server {
namespace {

template <class T> void MakeShares(std::vector<std::pair<T, double>>& all) {
    std::erase_if(all, [](auto& each) { return each.second <= 0; });
    double sum = 0;
    for (auto& [what, weight] : all) sum += weight;
    for (auto& [what, weight] : all) weight /= sum;
}

template <class T> T Pick(const std::vector<std::pair<T, double>>& all) {
    double drawn = SystemExtension::RandomValueSafe();
    for (auto& [what, share] : all)
        if ((drawn -= share) < 0) return what;
    return all.back().first;
}

}

PackChances ChancesOf(const Content& content, const CardPackData& pack, int64_t now) {
    using enum CardGrade;
    PackChances chances{.grades = {{R, pack.chanceR},
                                   {S, pack.chanceS},
                                   {A, pack.chanceA},
                                   {B, pack.chanceB},
                                   {C, pack.chanceC},
                                   {N, pack.chanceN}},
                        .cards = {}};
    const std::vector<int16_t> themes = ReadCodes(pack.themes);
    int count[3] = {};  // cards of each type
    for (const CardData& card : content.Rows(allCards))
        if (!card.benefitOnly && IsOn(card, now) && (themes.empty() || std::ranges::count(themes, card.theme)))
            chances.cards.emplace_back(&card, 0), ++count[size_t(card.type)];
    const double ofType[] = {100 - pack.signedCards - pack.prismCards, pack.signedCards, pack.prismCards};
    for (auto& [card, weight] : chances.cards) weight = ofType[size_t(card->type)] / count[size_t(card->type)];
    MakeShares(chances.grades), MakeShares(chances.cards);
    return chances;
}

std::vector<CardPick> Draw(const RequestContext& context, const CardPackData& pack, int quantity) {
    const PackChances chances = ChancesOf(context.content, pack, context.now);
    Require(!chances.grades.empty() && !chances.cards.empty());
    std::vector<CardPick> picks;
    for (int i = 0; i < quantity; ++i) picks.emplace_back(Pick(chances.cards)->code, Pick(chances.grades));
    return picks;
}

std::vector<CardPick> Draw(const RequestContext& context, ItemCategory pack, int quantity) {
    return Draw(context, context.Row(cardPacks, int16_t(pack)), quantity);
}

}
