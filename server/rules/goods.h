#pragma once
#include "player.h"

// Grants items by their code in the table providableitem. A code stands for a whole category, or for something more
// specific, such as card packs of one theme.
namespace velmorine::server {

void GiveItem(RequestContext& context, Rewards& rewards, ItemCode itemCode, int quantity);
void GivePackage(RequestContext& context, Rewards& rewards, const PackageList& package);
void GiveRewards(RequestContext& context, Rewards& rewards, const RewardList& list);

}
