/*
 * Gives the player what an item code stands for. Packages and reward lists are read into entries,
 * and each entry goes through GiveItem, which chooses between card draws, experience, pictures and
 * balances.
 */
#include "goods.h"

#include "card_packs.h"
#include "profile.h"
#include "records/asset/lists.h"
#include "records/asset/reference.h"
#include "sheets.h"

namespace velmorine::server {

void GiveItem(RequestContext& context, Rewards& rewards, ItemCode itemCode, int quantity) {
    const ProvidableItemData& item = context.RequireRow(itemSheet, itemCode);
    // Without a selected code, the category number serves as the pack code.
    const int16_t packCode = item.selectedCode ? item.selectedCode : int16_t(item.category);
    // A selected code can also mean something else, such as a picture, so a pack is only drawn if
    // its category matches.
    if (const CardPackData* cardPack = context.content.Find(cardPackSheet, packCode);
        cardPack && cardPack->category == item.category)
        GiveCards(context, rewards, item.category, DrawCards(context, *cardPack, quantity));
    else if (item.category == ItemCategory::Exp) GiveExp(context, rewards, quantity);
    else if (item.category == ItemCategory::Profile) GivePicture(context, rewards, item.selectedCode);
    else AddToBalance(context, rewards, item.category, quantity);
}

// The bonus is added before the call, so 3 packs plus 1 are drawn together as 4.
void GivePackage(RequestContext& context, Rewards& rewards, const PackageList& package) {
    for (const PackageEntry& entry : ReadPackage(package))
        GiveItem(context, rewards, entry.item, entry.quantity + entry.bonus);
}

void GiveRewards(RequestContext& context, Rewards& rewards, const RewardList& rewardList) {
    for (const RewardEntry& entry : ReadRewards(rewardList))
        if (entry.isEnabled) GiveItem(context, rewards, entry.item, entry.quantity);
}

}
