#pragma once
#include "player.h"

// The pictures of members, of which a player shows one as the face of his account. Some open with his level, others are
// his once he has bought them or got them as a reward.
namespace velmorine::server {

void GivePicture(Visit& visit, Rewards& rewards, int64_t code);
void GivePicturesOf(Visit& visit, Rewards& rewards, int64_t achievement);  // that come with this step of one

}
