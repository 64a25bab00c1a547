#pragma once
#include "messages.h"

// What closed packs of cards turn out to hold. content/tables/store/cardpackdata.csv tells how likely it is; cards are
// drawn by the same shares as the page of chances shows.
namespace velmorine::server {

// One kind of pack. Those of a whole category have its number as their code.
struct CardPackData : IAsset, ISorted {
    ItemCategory category{};  // as which the game shows it
    TextId title = 0, description = 0;
    double chanceN = 0, chanceC = 0, chanceB = 0, chanceA = 0, chanceS = 0, chanceR = 0;  // of each card, in percent
    double prismCards = 0, signedCards = 0;                                               // the same
    NumberList themes;                                                                    // none: all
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

// Shares of 1, from the highest grade to the lowest. Any card comes in any of the grades.
struct PackChances {
    std::vector<std::pair<CardGrade, double>> grades;
    std::vector<std::pair<const CardData*, double>> cards;  // on sale now
};
PackChances ChancesOf(const Content& content, const CardPackData& pack, int64_t now);

std::vector<CardPick> Draw(const Visit& visit, const CardPackData& pack, int quantity);

}
