#pragma once
#include "masterdata/player/user.h"
#include "records/entity/rankings.h"

#include <vector>

namespace velmorine {

enum class RankState { Up, Freeze, Down };

// What a player has reached with one song.
struct SongScore {
    int16_t MusicID = -1;  // -1: none
    int Score = 0;
    int16_t Theme = -1;  // that the cards must have; -1: any
};

// A player's place in a ranking.
struct Ranking {
    velmorine::User User;  // without an entity: nobody
    int Rank = 0;          // leagues count from 0
    int Score = 0;
    int64_t UpdatedTimeMs = -1;
    std::vector<SongScore> RecordList;  // the best first
    SongScore AppointRecord;

    bool IsMe() const { return User.Entity && isMe(*User.Entity); }
};

// As a row shows it.
struct RankingRow {
    Ranking ranking;
    int rank = 0;  // as it is to be read, from 1
    RankState state = RankState::Freeze;
};

}
