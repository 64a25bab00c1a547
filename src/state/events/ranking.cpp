#include "state/events/ranking.h"

#include "foundation/time/time_extension.h"

#include <algorithm>

namespace velmorine {

RankingRecord::RankingRecord(const IRecord& raw)
    : List{{raw.music1Id, raw.score1}, {raw.music2Id, raw.score2}, {raw.music3Id, raw.score3},
           {raw.music4Id, raw.score4}, {raw.music5Id, raw.score5}, {raw.music6Id, raw.score6}},
      AppointRecord{{raw.appointMusic, raw.appointScore, raw.appointTheme}} {
    std::ranges::sort(List, {}, [](const RecordInfo& song) {
        return std::tuple(-int64_t{song.Score}, song.MusicID == -1, song.MusicID);
    });
}

int RankingRecord::TotalScore() const {
    int total = AppointRecord ? AppointRecord->Score : 0;
    for (const RecordInfo& song : List) total += song.Score;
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

bool Ranking::IsEvent(int16_t music) const {
    return music != -1 && std::ranges::count(RecordList(), music, &RecordInfo::MusicID) > 0;
}

DateTime Ranking::UpdatedTime() const { return UpdatedAt ? UpdatedAt->UpdatedTime() : DateNone; }

int Ranking::Compare(const Ranking& left, const Ranking& right) {
    const auto getSortKey = [](const Ranking& ranking) {
        return std::tuple(ranking.Score, ranking.UpdatedTimeMs(), ranking.User.ObjectId());
    };
    const auto order = getSortKey(right) <=> getSortKey(left);
    return order < 0 ? -1 : order > 0 ? 1 : 0;
}

const Ranking* RankingPlaces::At(int position) const {
    return position >= 0 && position < std::ssize(RankingList) ? &RankingList[size_t(position)] : nullptr;
}

int GetMyRankingIndex(const RankingPlaces* places) {
    if (!places) return -1;
    return places->myIndex < 0 ? int(places->RankingList.size()) : places->myIndex;
}

int SortRankingList(std::vector<Ranking>& rows) {
    std::ranges::sort(rows, [](auto& l, auto& r) { return Ranking::Compare(l, r) < 0; });
    const auto myRow = std::ranges::find_if(rows, &Ranking::IsMe);
    if (myRow == rows.end()) return -1;
    myRow->UpdateUser(*SignedInUser());
    return int(myRow - rows.begin());
}

RankState GetRankingChangeState(const Ranking& ranking, int maxCount) {
    if (maxCount == 0) return RankState::Freeze;
    if (ranking.Rank <= 6) return ranking.Score ? RankState::Up : RankState::Down;
    return ranking.Rank >= maxCount - 7 || !ranking.Score ? RankState::Down : RankState::Freeze;
}

}
