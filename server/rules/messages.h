#pragma once
#include "player.h"

// The player's message box. Attachments can be taken until the message expires.
namespace velmorine::server {

using CardPick = std::pair<int16_t, CardGrade>;  // code and grade of a card

enum class MessageTemplate : int16_t {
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
void SendMessage(RequestContext& context, MessageTemplate templateId, ItemCategory item = ItemCategory::None,
                 int quantity = 0);
void SendItem(RequestContext& context, MessageTemplate templateId, ItemCode item, int quantity);
void SendRewards(RequestContext& context, MessageTemplate templateId,
                 const RewardList& rewards);  // one message per reward
void SendCards(RequestContext& context, ItemCategory pack,
               const std::vector<CardPick>& cardPicks);  // if the inventory is full

bool HasRoomForCards(RequestContext& context, size_t newCards);
std::vector<CardPick> DrawCards(const RequestContext& context, ItemCategory pack,
                                int quantity);  // draws the contents of a pack

}
