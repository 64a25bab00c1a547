#pragma once
#include "player.h"

// What several features do with the player's cards. How much a card can do follows from its grade and experience.
namespace velmorine::server {

constexpr Sheet<CardData> allCards{"carddata"};
constexpr Sheet<CardBalanceData> cardBalance{"cardbalancedata"};
constexpr Sheet<CardGradeData> cardGrades{"cardgradedata"};

CardEntity MyCard(Visit& visit, int64_t id);                        // refuses if it is not his
void KeepCard(Visit& visit, const CardEntity& card);                // as it is now
void SetExp(Visit& visit, CardEntity& card, int64_t exp);           // and the level and the values that come with it
void AddExtras(Visit& visit, CardEntity& card);                     // what its benefits in the card book bring
void Remember(Visit& visit, const std::vector<CardEntity>& cards);  // in the card book, as they are now

// Those that the player gives away. Refuses if one is not his, is named twice or is `besides`, or if he holds on to it:
// it is locked, sings in a unit, or came with the card book.
std::vector<CardEntity> GivenAway(Visit& visit, const std::vector<int64_t>& ids, size_t most, int64_t besides = 0);
void RemoveCards(Visit& visit, const std::vector<CardEntity>& gone);

}
