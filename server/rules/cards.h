#pragma once
#include "player.h"

// Card functions shared by several features. A card's level, energy and score depend on its design, grade and
// experience.
namespace velmorine::server {

constexpr Sheet<CardData> cardDesignSheet{"carddata"};
constexpr Sheet<CardBalanceData> cardGrowthSheet{"cardbalancedata"};
constexpr Sheet<CardGradeData> cardGradeSheet{"cardgradedata"};

CardEntity RequireCard(RequestContext& context, int64_t cardId);  // rejects cards that the player doesn't own
void SaveCard(RequestContext& context, const CardEntity& card);
void SetExp(RequestContext& context, CardEntity& card, int64_t exp);  // also updates the card's level, energy and score
void ApplyBenefits(RequestContext& context, CardEntity& card);        // recalculates the card book bonuses
// Records these cards in the card book, which keeps the highest grade and level of each card.
void AddToCardBook(RequestContext& context, const std::vector<CardEntity>& addedCards);

// Returns the cards that the player wants to sell or use as material. Rejects the request if `cardIds` is empty, has
// more than `maxCount` entries, or contains duplicates or `excludedId`. The player must own all the cards, and none may
// be locked, in a unit or `benefitOnly`.
std::vector<CardEntity> RequireSpendableCards(RequestContext& context, const std::vector<int64_t>& cardIds,
                                              size_t maxCount, int64_t excludedId = 0);
void RemoveCards(RequestContext& context, const std::vector<CardEntity>& removedCards);

}
