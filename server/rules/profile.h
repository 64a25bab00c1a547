#pragma once
#include "player.h"

// Profile pictures, which show the members. Some become available with the player's level. Others must be bought or
// earned.
namespace velmorine::server {

void GivePicture(RequestContext& context, Rewards& rewards, int64_t pictureCode);
// Gives the pictures that an achievement unlocks.
void GiveAchievementPictures(RequestContext& context, Rewards& rewards, int64_t achievementCode);

}
