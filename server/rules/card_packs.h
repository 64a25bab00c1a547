#pragma once
#include "messages.h"

// Draws the contents of card packs. The probabilities are in content/tables/store/cardpackdata.csv, and published on a
// web page.
namespace velmorine::server {

// A kind of card pack. Packs of a whole category use the category's number as their code.
struct CardPackData : IAsset, ISorted {
    ItemCategory category{};  // shown as this item in the game
    TextId title = 0, description = 0;
    double chanceN = 0, chanceC = 0, chanceB = 0, chanceA = 0, chanceS = 0, chanceR = 0;  // percentages by grade
    double prismCards = 0, signedCards = 0;                                               // percentages
    NumberList themes;                                                                    // empty for all themes
    static void Fields(auto& f) {
        using T = CardPackData;
        IAsset::Fields(f);
        f("orderIndex", &T::index), f("category", &T::category), f("title", &T::title);
        f("description", &T::description), f("chanceN", &T::chanceN), f("chanceC", &T::chanceC);
        f("chanceB", &T::chanceB), f("chanceA", &T::chanceA), f("chanceS", &T::chanceS), f("chanceR", &T::chanceR);
        f("prismCards", &T::prismCards), f("signedCards", &T::signedCards), f("themes", &T::themes);
    }
};
constexpr Sheet<CardPackData> cardPacks{"cardpackdata"};

// The probabilities of the grades, highest first, and of the cards. Each list adds up to 1. Any card can have any
// grade.
struct PackChances {
    std::vector<std::pair<CardGrade, double>> grades;
    std::vector<std::pair<const CardData*, double>> cards;  // all that the pack can contain now
};
PackChances CalculateChances(const Content& content, const CardPackData& pack, int64_t now);

std::vector<CardPick> DrawCards(const RequestContext& context, const CardPackData& pack, int quantity);

}
