#pragma once
#include "records/entity/users.h"
#include "rules.h"

// Computer-controlled players, who fill rankings and leagues from the first day. They come from the table npcdata and
// are the same on every machine.
namespace velmorine::server {

struct Npc {
    UserEntity user;   // its id is lower than that of any account
    double skill = 0;  // 0 to 1, evenly distributed; determines scores and cards
};
std::vector<Npc> ListNpcs(const RequestContext& context);

// Returns the public profile of a player, who may be computer-controlled, or null if the account doesn't exist.
std::optional<UserEntity> FindUser(RequestContext& context, const std::vector<Npc>& npcs, int64_t accountId);

// Returns a number from 0 to just below 1 that looks random, but is always the same for the same arguments. Varies the
// behaviour of computer-controlled players.
double StableRandom(int64_t id, int64_t purpose);

}
