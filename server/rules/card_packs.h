#pragma once
#include "messages.h"

// Draws the contents of card packs. The probabilities are defined in content/tables/store/cardpackdata.csv, and
// published on a web page.
namespace velmorine::server {

// A kind of card pack. Packs of a whole category use the category's number as their code.
struct CardPackData : IAsset, ISorted {
    ItemCategory category{};  // the item that stands for the pack in the game
    TextId title = 0, description = 0;
    double chanceN = 0, chanceC = 0, chanceB = 0, chanceA = 0, chanceS = 0, chanceR = 0;  // percentages by grade
    // Percentages of prism and signed cards.
    double prismCards = 0, signedCards = 0;
    NumberList themes;  // empty for all themes
    static void VisitFields(auto& visit) {
        using T = CardPackData;
        IAsset::VisitFields(visit);
        visit("orderIndex", &T::index), visit("category", &T::category), visit("title", &T::title);
        visit("description", &T::description), visit("chanceN", &T::chanceN), visit("chanceC", &T::chanceC);
        visit("chanceB", &T::chanceB), visit("chanceA", &T::chanceA), visit("chanceS", &T::chanceS),
            visit("chanceR", &T::chanceR);
        visit("prismCards", &T::prismCards), visit("signedCards", &T::signedCards), visit("themes", &T::themes);
    }
};
constexpr Sheet<CardPackData> cardPacks{"cardpackdata"};

// The probabilities of each grade, starting with the highest grade, and of each card. Each list adds up to 1. Grades
// and cards are drawn independently.
struct PackChances {
    std::vector<std::pair<CardGrade, double>> grades;
    std::vector<std::pair<const CardData*, double>> cards;  // all cards that the pack can currently contain
};
PackChances CalculateChances(const Content& content, const CardPackData& pack, int64_t now);

std::vector<CardPick> DrawCards(const RequestContext& context, const CardPackData& pack, int quantity);

}
