#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"
#include "rules.h"

namespace velmorine::server {

constexpr Sheet<MusicData> songSheet{"musicdata"};
constexpr Shelf<network::Record> songRecords{"songs"};  // key: song code

// Whether the song is still locked for the player at this difficulty. Rejects unknown songs.
bool IsSongLocked(RequestContext& context, int16_t songCode, Difficult difficulty);

// The result of a finished song. Update the player's record in `songRecords` before calling RecordPlay(), which reads
// it.
struct PlayResult {
    int16_t songCode = 0;
    Difficult difficulty{};
    int score = 0, stars = 0, misses = 0, superPerfects = 0, combo = 0;
};
void RecordPlay(RequestContext& context, const PlayResult& play);
void UpdateSongRanking(RequestContext& context, const PlayResult& play);
void UpdateStatistics(RequestContext& context, const PlayResult& play);

// AddToStatistic() increases a total. RaiseStatisticTo() only stores `value` if it beats the previous best.
void AddToStatistic(RequestContext& context, StatisticsType type, int amount = 1);
void RaiseStatisticTo(RequestContext& context, StatisticsType type, int value, int16_t songCode = -1);

struct Npc;
// Simulates a computer-controlled player's best score in a song, for the week or season that ends at `endOfWeek`.
int SimulateBestScore(const RequestContext& context, const Npc& npc, const MusicData& song, Difficult difficulty,
                      int64_t endOfWeek);

}
