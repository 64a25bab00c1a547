#include "goods.h"

#include "card_packs.h"
#include "profile.h"
#include "records/asset/lists.h"
#include "records/asset/reference.h"
#include "sheets.h"

namespace velmorine::server {

void GiveItem(Visit& visit, Rewards& rewards, ItemCode code, int quantity) {
    const ProvidableItemData& item = visit.Row(items, code);
    const int16_t pack = item.selectedCode ? item.selectedCode : int16_t(item.category);
    if (const CardPackData* cards = visit.content.Find(cardPacks, pack); cards && cards->category == item.category)
        GiveCards(visit, rewards, item.category, Draw(visit, *cards, quantity));
    else if (item.category == ItemCategory::Exp) GiveExp(visit, rewards, quantity);
    else if (item.category == ItemCategory::Profile) GivePicture(visit, rewards, item.selectedCode);
    else Give(visit, rewards, item.category, quantity);
}

void GivePackage(Visit& visit, Rewards& rewards, const PackageList& package) {
    for (const PackageEntry& entry : ReadPackage(package))
        GiveItem(visit, rewards, entry.item, entry.quantity + entry.bonus);
}

void GiveRewards(Visit& visit, Rewards& rewards, const RewardList& list) {
    for (const RewardEntry& entry : ReadRewards(list))
        if (entry.isEnabled) GiveItem(visit, rewards, entry.item, entry.quantity);
}

}
