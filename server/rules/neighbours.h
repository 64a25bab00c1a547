#pragma once
#include "records/entity/users.h"
#include "rules.h"

// The people who are here besides the players: rankings and leagues are full from the first day on. They are the rows
// of the table npcdata, and the same everywhere.
namespace velmorine::server {

struct Neighbour {
    UserEntity user;   // with an id below all of the accounts'
    double skill = 0;  // 0 to 1, evenly spread: how far he has come with his singing and his cards
};
std::vector<Neighbour> Neighbours(const Visit& visit);

// Whose account it is, a neighbour's or a player's, as lists show him. None if he is not there any more.
std::optional<UserEntity> UserOf(Visit& visit, const std::vector<Neighbour>& neighbours, int64_t account);

// A number from 0 to 1 that is always the same for the same two, to vary what a neighbour does.
double Chance(int64_t who, int64_t what);

}
