#pragma once
#include "player.h"

// The player's message box. Items attached to a message can be claimed until it expires.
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

// Sends a message to the player, with `item` attached unless it is None.
void SendMessage(RequestContext& context, MessageTemplate templateId, ItemCategory item = ItemCategory::None,
                 int quantity = 0);
void SendItem(RequestContext& context, MessageTemplate templateId, ItemCode item, int quantity);
// Sends a separate message for each enabled reward.
void SendRewards(RequestContext& context, MessageTemplate templateId, const RewardList& rewards);
// Sends the player cards that didn't fit into the inventory.
void SendCards(RequestContext& context, ItemCategory packCategory, const std::vector<CardPick>& cardPicks);

bool HasRoomForCards(RequestContext& context, size_t newCardCount);
std::vector<CardPick> DrawCards(const RequestContext& context, ItemCategory packCategory, int quantity);

}
