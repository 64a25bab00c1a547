#pragma once
#include "player.h"

// Gives items to the player. Item codes are defined in the table providableitem. Each code stands for a type of item,
// such as diamonds, or for a specific item, such as one profile picture.
namespace velmorine::server {

void GiveItem(RequestContext& context, Rewards& rewards, ItemCode itemCode, int quantity);
void GivePackage(RequestContext& context, Rewards& rewards, const PackageList& package);
void GiveRewards(RequestContext& context, Rewards& rewards, const RewardList& rewardList);

}
