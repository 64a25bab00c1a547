#pragma once
#include "player.h"

// The player's message box. What is attached waits there until he takes it, or its time is over.
namespace velmorine::server {

using CardPick = std::pair<int16_t, CardGrade>;  // a card's code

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

// Without an item, there is only something to read.
void Send(Visit& visit, Letter letter, ItemCategory item = ItemCategory::None, int quantity = 0);
void SendItem(Visit& visit, Letter letter, ItemCode item, int quantity);
void SendRewards(Visit& visit, Letter letter, const RewardList& rewards);             // a letter for each
void SendCards(Visit& visit, ItemCategory pack, const std::vector<CardPick>& which);  // that found no room

bool HasRoomFor(Visit& visit, size_t newCards);
std::vector<CardPick> Draw(const Visit& visit, ItemCategory pack,
                           int quantity);  // what a closed pack turns out to hold

}
