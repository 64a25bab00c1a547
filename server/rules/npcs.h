#pragma once
#include "records/entity/users.h"
#include "rules.h"

// Computer-controlled players, who fill rankings and leagues from the first day. They come from the table npcdata and
// are the same on every machine.
namespace velmorine::server {

struct Npc {
    UserEntity user;   // the user's id is lower than any account id
    double skill = 0;  // 0 to 1, evenly distributed; influences scores, level and favourite card
};
std::vector<Npc> ListNpcs(const RequestContext& context);

// Returns the public profile of a player, computer-controlled or not, or std::nullopt if there is no such player.
std::optional<UserEntity> FindUser(RequestContext& context, const std::vector<Npc>& npcs, int64_t accountId);

// Returns a random-looking number from 0 to just below 1. The same arguments always give the same number, so simulated
// results don't have to be stored.
double StableRandom(int64_t id, int64_t seed);

}
