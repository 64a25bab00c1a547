/*
 * Orders ranking entries and the songs within them, and answers lookups with fallback values when
 * something is missing. League entries get their songs from `RankingRecord`, sorted once on
 * construction. For event rankings, `SortAndGetMyIndex` sorts with `Ranking::Compare`.
 */
#include "state/events/ranking.h"

#include "foundation/time/time_extension.h"

#include <algorithm>

namespace velmorine {

RankingRecord::RankingRecord(const IRecord& entity)
    : List{{entity.music1Id, entity.score1}, {entity.music2Id, entity.score2}, {entity.music3Id, entity.score3},
           {entity.music4Id, entity.score4}, {entity.music5Id, entity.score5}, {entity.music6Id, entity.score6}},
      AppointRecord{{entity.appointMusic, entity.appointScore, entity.appointTheme}} {
    // Equal scores are ordered by song ID, with missing songs after real ones; by ID alone, -1
    // would come first. Songs 5 and 3 with 900 points, a missing song and song 7 with 0 points end
    // up as 3, 5, 7, -1.
    std::ranges::sort(List, {}, [](const RecordInfo& record) {
        return std::tuple(-int64_t{record.Score}, record.MusicID == -1, record.MusicID);
    });
}

// The song of the week is kept outside `List`, so its score is added separately.
int RankingRecord::TotalScore() const {
    int total = AppointRecord ? AppointRecord->Score : 0;
    for (const RecordInfo& record : List) total += record.Score;
    return total;
}

DateTime RankingTime::UpdatedTime() const { return TimeExtension::MsToDateTime(UpdatedTimeMs); }

const std::vector<RecordInfo>& Ranking::RecordList() const {
    static const std::vector<RecordInfo> noRecords;
    return Record ? Record->List : noRecords;
}

int Ranking::GetRecordScore(int index) const {
    return index >= 0 && index < std::ssize(RecordList()) ? RecordList()[size_t(index)].Score : -1;
}

int16_t Ranking::GetRecordMusic(int index) const {
    return index >= 0 && index < std::ssize(RecordList()) ? RecordList()[size_t(index)].MusicID : int16_t{-1};
}

// Missing songs are stored as -1, so without the first check -1 would match an empty slot.
bool Ranking::IsEvent(int16_t musicCode) const {
    return musicCode != -1 && std::ranges::count(RecordList(), musicCode, &RecordInfo::MusicID) > 0;
}

DateTime Ranking::UpdatedTime() const { return UpdatedAt ? UpdatedAt->UpdatedTime() : DateNone; }

int Ranking::Compare(const Ranking& left, const Ranking& right) {
    const auto getSortKey = [](const Ranking& ranking) {
        return std::tuple(ranking.Score, ranking.UpdatedTimeMs(), ranking.User.ObjectId());
    };
    // The operands are swapped to put larger keys first: 500 against 400 gives -1. On equal scores
    // and times, the higher object ID comes first.
    const auto order = getSortKey(right) <=> getSortKey(left);
    return order < 0 ? -1 : order > 0 ? 1 : 0;
}

const Ranking* Leaderboard::At(int index) const {
    return index >= 0 && index < std::ssize(RankingList) ? &RankingList[size_t(index)] : nullptr;
}

int GetMyRankingIndex(const Leaderboard* leaderboard) {
    if (!leaderboard) return -1;
    return leaderboard->myIndex < 0 ? int(leaderboard->RankingList.size()) : leaderboard->myIndex;
}

// The index is looked up after sorting because sorting moves the entries. Their `Rank` values
// aren't changed.
int SortAndGetMyIndex(std::vector<Ranking>& rankings) {
    std::ranges::sort(rankings, [](auto& left, auto& right) { return Ranking::Compare(left, right) < 0; });
    const auto myRanking = std::ranges::find_if(rankings, &Ranking::IsMe);
    if (myRanking == rankings.end()) return -1;
    myRanking->UpdateUser(*SignedInUser());
    return int(myRanking - rankings.begin());
}

RankState GetRankingChangeState(const Ranking& ranking, int rankingCount) {
    if (rankingCount == 0) return RankState::Freeze;
    // `Rank` must count from 0 here. With 50 entries, ranks 0 to 6 move up and 43 to 49 move down,
    // while a score of 0 moves down from any rank. In a list of 10 the zones overlap from rank 3,
    // and the check for moving up wins.
    const int lastUpRank = 6, firstDownRank = rankingCount - 7;
    if (ranking.Rank <= lastUpRank) return ranking.Score ? RankState::Up : RankState::Down;
    return ranking.Rank >= firstDownRank || !ranking.Score ? RankState::Down : RankState::Freeze;
}

}
