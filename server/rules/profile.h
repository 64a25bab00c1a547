#pragma once
#include "player.h"

// Profile pictures of the group's members. Some are free from a certain level; others must be bought or earned.
namespace velmorine::server {

void GivePicture(RequestContext& context, Rewards& rewards, int64_t pictureCode);
// Gives the player the pictures that an achievement unlocks.
void GiveAchievementPictures(RequestContext& context, Rewards& rewards, int64_t achievementCode);

}
