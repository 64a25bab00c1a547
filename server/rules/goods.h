#pragma once
#include "player.h"

// Gives what the tables name: a row of providableitem is a kind of item, or a single thing, such as a pack of one
// theme.
namespace velmorine::server {

void GiveItem(Visit& visit, Rewards& rewards, ItemCode item, int quantity);
void GivePackage(Visit& visit, Rewards& rewards, const PackageList& package);
void GiveRewards(Visit& visit, Rewards& rewards, const RewardList& list);

}
