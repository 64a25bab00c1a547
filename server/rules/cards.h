#pragma once
#include "player.h"

// Card functions shared by several features. A card's grade and experience determine its level and values.
namespace velmorine::server {

constexpr Sheet<CardData> allCards{"carddata"};
constexpr Sheet<CardBalanceData> cardBalance{"cardbalancedata"};
constexpr Sheet<CardGradeData> cardGrades{"cardgradedata"};

CardEntity RequireCard(RequestContext& context, int64_t cardId);  // rejects cards that the player doesn't own
void SaveCard(RequestContext& context, const CardEntity& card);
void SetExp(RequestContext& context, CardEntity& card, int64_t exp);  // also updates the level and the card's values
void ApplyBenefits(RequestContext& context, CardEntity& card);        // updates the bonuses from the card book
// Adds the grades and levels of these cards to the card book.
void AddToCardBook(RequestContext& context, const std::vector<CardEntity>& addedCards);

// Returns the cards that the player wants to use up or sell. Rejects the request if there are none or more than
// `maxCount`, or if one isn't the player's, is listed twice, is `excludedId` or must be kept. Locked cards, cards in a
// unit and `benefitOnly` cards must be kept.
std::vector<CardEntity> RequireSpendableCards(RequestContext& context, const std::vector<int64_t>& cardIds,
                                              size_t maxCount, int64_t excludedId = 0);
void RemoveCards(RequestContext& context, const std::vector<CardEntity>& removedCards);

}
