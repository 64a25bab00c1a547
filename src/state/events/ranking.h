#pragma once
#include "foundation/time/date_time.h"
#include "masterdata/player/user.h"
#include "records/entity/leagues.h"

#include <vector>

namespace velmorine {

using IRecord = LeagueWeeklyRanking;  // a league ranking entry, including song scores

enum class RankState { Up, Freeze, Down, None };  // whether an entry moves up or down; None if not shown

// A player's result in one song.
struct RecordInfo {
    int16_t MusicID = -1;  // -1 if there is no song
    int Score = 0;
    int16_t Theme = 0;  // only for the song of the week: theme that a card in the unit must have; -1 for any
};

// The songs that count towards a player's rank.
class RankingRecord {
public:
    RankingRecord() = default;
    explicit RankingRecord(const IRecord& entity);  // best score first; missing songs last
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

    velmorine::User User;  // has no Entity if the place is empty
    int Rank = 0;          // counts from 0 in leagues, from 1 in events
    int64_t Score = 0;
    std::optional<RankingRecord> Record;
    std::optional<RankingTime> UpdatedAt;

    bool IsMe() const { return User.Entity && isMe(*User.Entity); }
    // Whether NpcControl added this player. Such players have no name card to open.
    bool IsNpc() const { return User.Entity && User.Entity->objectId == -1; }
    std::string Name() const { return User.Name(); }
    int64_t ProfileCode() const { return User.ProfileCode(); }  // -1 if unknown
    int64_t NationCode() const { return User.NationCode(); }

    const RecordInfo* TopRecord() const { return Record ? Record->TopRecord() : nullptr; }
    const std::vector<RecordInfo>& RecordList() const;  // empty if there is no `Record`
    const RecordInfo* AppointRecord() const {
        return Record && Record->AppointRecord ? &*Record->AppointRecord : nullptr;
    }
    int GetRecordScore(int index) const;  // -1 if out of range
    int16_t GetRecordMusic(int index) const;
    bool IsEvent(int16_t musicCode) const;  // whether the song is in RecordList()

    int64_t UpdatedTimeMs() const { return UpdatedAt ? UpdatedAt->UpdatedTimeMs : -1; }
    DateTime UpdatedTime() const;

    // Negative if `left` ranks before `right`. The higher score ranks first or, on a tie, the more recent one.
    static int Compare(const Ranking& left, const Ranking& right);
};

// The players in a ranking, in display order.
struct Leaderboard {
    std::vector<Ranking> RankingList;
    int myIndex = -1;                    // the player's index; -1 if they aren't listed
    const Ranking* At(int index) const;  // null if `index` is out of range
    const Ranking* MyRanking() const { return At(myIndex); }
};
// The player's index in the list, the list's length if they aren't in it, or -1 if `leaderboard` is null.
int GetMyRankingIndex(const Leaderboard* leaderboard);

// Sorts an event's ranking and updates the signed-in player's entry with their current profile. Returns the index of
// that entry, or -1 if there is none.
int SortAndGetMyIndex(std::vector<Ranking>& rankings);
RankState GetRankingChangeState(const Ranking& ranking, int rankingCount);  // `rankingCount`: number of entries

// A ranking entry, as displayed in a row.
struct RankingRow {
    Ranking ranking;
    int rank = 0;  // the displayed rank, counted from 1
    RankState state = RankState::Freeze;
};

}
