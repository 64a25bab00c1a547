#pragma once
#include "messages.h"

// Draws the cards in card packs. The odds are set in content/tables/store/cardpackdata.csv and published on a web page.
namespace velmorine::server {

// A type of card pack. The default pack of an item category has the category's number as its code.
struct CardPackData : IAsset, ISorted {
    ItemCategory category{};  // item category of the pack; several packs can share one
    TextId title = 0, description = 0;
    // Chance of each grade, in percent.
    double chanceN = 0, chanceC = 0, chanceB = 0, chanceA = 0, chanceS = 0, chanceR = 0;
    // Chance of prism and signed cards, in percent.
    double prismCards = 0, signedCards = 0;
    NumberList themes;  // codes of the themes in the pack; empty for all themes
    static void VisitFields(auto& visit) {
        using Self = CardPackData;
        IAsset::VisitFields(visit);
        visit("orderIndex", &Self::index), visit("category", &Self::category), visit("title", &Self::title);
        visit("description", &Self::description), visit("chanceN", &Self::chanceN), visit("chanceC", &Self::chanceC);
        visit("chanceB", &Self::chanceB), visit("chanceA", &Self::chanceA), visit("chanceS", &Self::chanceS);
        visit("chanceR", &Self::chanceR), visit("prismCards", &Self::prismCards);
        visit("signedCards", &Self::signedCards), visit("themes", &Self::themes);
    }
};
constexpr Sheet<CardPackData> cardPackSheet{"cardpackdata"};

// The odds of a card pack: the probability of each grade, highest grade first, and of each card. A card and its grade
// are drawn independently, so each list adds up to 1.
struct PackChances {
    std::vector<std::pair<CardGrade, double>> grades;
    std::vector<std::pair<const CardData*, double>> cards;  // all cards that the pack can currently contain
};
PackChances CalculateChances(const Content& content, const CardPackData& pack, int64_t now);

std::vector<CardPick> DrawCards(const RequestContext& context, const CardPackData& pack, int quantity);

}
