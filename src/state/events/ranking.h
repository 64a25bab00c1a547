#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "records/entity/leagues.h"

#include <vector>

namespace velmorine {

using IRecord = LeagueWeeklyRanking;  // a row with songs

enum class RankState { Up, Freeze, Down, None };  // None: nothing is told

// What a player has reached with one song.
struct RecordInfo {
    int16_t MusicID = -1;  // -1: none
    int Score = 0;
    int16_t Theme = 0;  // that the cards must have; -1: any
};

// The songs that decide a player's place.
class RankingRecord {
public:
    RankingRecord() = default;
    explicit RankingRecord(const IRecord& raw);  // the best first, then those that are missing
    explicit RankingRecord(std::vector<RecordInfo> list) : List(std::move(list)) {}

    std::vector<RecordInfo> List;
    std::optional<RecordInfo> AppointRecord;
    const RecordInfo* TopRecord() const { return List.empty() ? nullptr : &List.front(); }
    int TotalScore() const;
};

class RankingTime {
public:
    explicit RankingTime(const IUpdatedAt& raw) : UpdatedTimeMs(raw.updatedAt) {}
    int64_t UpdatedTimeMs;
    DateTime UpdatedTime() const;
};

// A player's place in a ranking.
struct Ranking {
    Ranking() = default;
    explicit Ranking(const IUser& user) : User(user) {}
    void UpdateUser(const IUser& user) { User.SetEntity(user); }
    void Preload(const std::string& key) const { User.Preload(key); }

    velmorine::User User;  // without an entity: nobody
    int Rank = 0;          // leagues count from 0
    int64_t Score = 0;
    std::optional<RankingRecord> Record;
    std::optional<RankingTime> UpdatedAt;

    bool IsMe() const { return User.Entity && isMe(*User.Entity); }
    bool IsNpc() const { return User.Entity && User.Entity->objectId == -1; }  // fills a place: has no name card
    std::string Name() const { return User.Name(); }
    int64_t ProfileCode() const { return User.ProfileCode(); }  // -1: none
    int64_t NationCode() const { return User.NationCode(); }

    const RecordInfo* TopRecord() const { return Record ? Record->TopRecord() : nullptr; }
    const std::vector<RecordInfo>& RecordList() const;  // empty without a record
    const RecordInfo* AppointRecord() const {
        return Record && Record->AppointRecord ? &*Record->AppointRecord : nullptr;
    }
    int GetRecordScore(int index) const;  // -1: none
    int16_t GetRecordMusic(int index) const;
    bool IsEvent(int16_t music) const;  // one of the songs

    int64_t UpdatedTimeMs() const { return UpdatedAt ? UpdatedAt->UpdatedTimeMs : -1; }
    DateTime UpdatedTime() const;

    // Below 0: `l` comes first, by its score, or as the one who has come there later.
    static int Compare(const Ranking& l, const Ranking& r);
};

// The places of a ranking in the order in which they are shown, with the player among them.
struct RankingPlaces {
    std::vector<Ranking> RankingList;
    int me = -1;                            // -1: not among them
    const Ranking* At(int position) const;  // null if there is none
    const Ranking* MyRanking() const { return At(me); }
};
// Where the player is in a list: its length, if he is not in it; -1 while there is no list.
int GetMyRankingIndex(const RankingPlaces* places);

// Puts the rows of an event into the order in which they are shown, with the player as he is by now, and tells where he
// is; -1: not among them.
int SortRankingList(std::vector<Ranking>& rows);
RankState GetRankingChangeState(const Ranking& ranking, int maxCount);  // how a row of so many is doing

// As a row shows it.
struct RankingRow {
    Ranking ranking;
    int rank = 0;  // as it is to be read, from 1
    RankState state = RankState::Freeze;
};

}
