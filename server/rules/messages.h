#pragma once
#include "player.h"

// The player's message box. Attachments can be taken until the message expires.
namespace velmorine::server {

using CardPick = std::pair<int16_t, CardGrade>;  // code and grade of a card

enum class Letter : int16_t {
    InventoryFull,
    Welcome,
    FirstPack,
    Practice,
    Festival,
    LastChance,
    FromFriend,
    Membership,
    RafflePrize,
    RaffleOver,
    Marathon,
    RankingEvent,
    TitleJack,
    League,
    Achievement,
    SongGoals
};

// Without an item, the message is only text.
void Send(Visit& visit, Letter letter, ItemCategory item = ItemCategory::None, int quantity = 0);
void SendItem(Visit& visit, Letter letter, ItemCode item, int quantity);
void SendRewards(Visit& visit, Letter letter, const RewardList& rewards);             // one message per reward
void SendCards(Visit& visit, ItemCategory pack, const std::vector<CardPick>& which);  // if the inventory is full

bool HasRoomFor(Visit& visit, size_t newCards);
std::vector<CardPick> Draw(const Visit& visit, ItemCategory pack,
                           int quantity);  // draws the contents of a pack

}
