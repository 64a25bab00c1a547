#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"
#include "rules.h"

// What the features share about songs.
namespace velmorine::server {

constexpr Sheet<MusicData> allSongs{"musicdata"};
constexpr Shelf<network::Record> songRecords{"songs"};  // by the songs' codes

bool IsLocked(Visit& visit, int16_t music, Difficult difficulty);  // for the player; refuses if there is no such song

// A play that has ended, once it is in his records: goals, rankings and statistics count it.
struct Played {
    int16_t music = 0;
    Difficult difficulty{};
    int score = 0, stars = 0, misses = 0, superPerfects = 0, combo = 0;
};
void NotePlay(Visit& visit, const Played& play);
void NoteRanking(Visit& visit, const Played& play);
void NoteStatistics(Visit& visit, const Played& play);

// For statistics of another kind: one more, or a new best.
void CountOne(Visit& visit, StatisticsType type, int amount = 1);
void NoteBest(Visit& visit, StatisticsType type, int value, int16_t music = -1);

struct Neighbour;
// His best in the week that ends then.
int ScoreOf(const Visit& visit, const Neighbour& who, const MusicData& song, Difficult difficulty, int64_t endOfWeek);

}
