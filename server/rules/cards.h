#pragma once
#include "player.h"

// Card functions for several features. A card's level and values follow from its grade and experience.
namespace velmorine::server {

constexpr Sheet<CardData> allCards{"carddata"};
constexpr Sheet<CardBalanceData> cardBalance{"cardbalancedata"};
constexpr Sheet<CardGradeData> cardGrades{"cardgradedata"};

CardEntity RequireCard(RequestContext& context, int64_t id);     // rejects the request if the player doesn't have it
void SaveCard(RequestContext& context, const CardEntity& card);  // saves the card
void SetExp(RequestContext& context, CardEntity& card, int64_t exp);  // also updates the level and the card's values
void ApplyBenefits(RequestContext& context, CardEntity& card);        // applies benefits of the card book
void AddToCardBook(RequestContext& context,
                   const std::vector<CardEntity>& cards);  // adds their grades and levels to the card book

// Returns the cards that the player gives up. Rejects the request if one isn't the player's, is listed twice or is
// `excludedId`, or if it must be kept: locked cards, those in a unit, and those from the card book.
std::vector<CardEntity> RequireSpendableCards(RequestContext& context, const std::vector<int64_t>& ids, size_t maxCount,
                                              int64_t excludedId = 0);
void RemoveCards(RequestContext& context, const std::vector<CardEntity>& removed);

}
