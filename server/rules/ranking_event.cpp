#include "ranking_event.h"

#include "../ranked_list.h"
#include "messages.h"
#include "neighbours.h"
#include "network/command/events.h"
#include "records/asset/events.h"

#include <algorithm>
#include <numeric>

// The ranking event: players are ranked by the sum of their best scores in all songs, at each difficulty. A season
// lasts two weeks. Scores count during the first ten days. After that, players can see the result and collect their
// rewards. Uncollected rewards are sent to the message box later.
namespace velmorine::server {
namespace {

constexpr Sheet<RankingEventRewardData> rewardRows{"rankingeventrewarddata"};

constexpr int difficulties = 3;

struct Season {
    int64_t number, start, end;                       // scores count from start to end
    int code() const { return int(number % 2) + 1; }  // rankingEventCode of its rewards
    bool IsOn(int64_t now) const { return now < end; }
    std::string Board(int difficulty) const {
        return "ranking/" + std::to_string(number) + "/" + std::to_string(difficulty);
    }
};
constexpr int64_t seasonLength = 14 * day;
constexpr int seasonsKept = 13;  // how long rewards can still be sent, in seasons

Season SeasonAt(int64_t now) {
    const int64_t week = 7 * day, monday = EndOfWeek(now) - week, weeks = monday / week,
                  start = monday - weeks % 2 * week;
    return {weeks / 2, start, start + 10 * day};
}

struct Song {
    int16_t music = 0;
    int32_t score = 0;
    static void Fields(auto& f) { f("music", &Song::music), f("score", &Song::score); }
};
struct SeasonEntry {  // a player's season at one difficulty
    int64_t season = 0;
    std::vector<Song> songs;  // best score of each song
    bool isRewarded = false;
    static void Fields(auto& f) {
        f("season", &SeasonEntry::season), f("songs", &SeasonEntry::songs), f("isRewarded", &SeasonEntry::isRewarded);
    }
    int64_t Total() const {
        return std::accumulate(songs.begin(), songs.end(), int64_t{0},
                               [](int64_t sum, auto& song) { return sum + song.score; });
    }
    int64_t Time() const { return season; }
};
constexpr Shelf<Rounds<SeasonEntry>> seasonEntries{"rankingevent"};

std::optional<SeasonEntry> EntryIn(Visit& visit, const Season& season, int difficulty) {
    return visit.GetRound(seasonEntries, difficulty, season.number);
}

// Simulates a computer-controlled player, who plays more songs the higher the skill is, one after the other.
Ranked TotalOf(const Visit& visit, const Neighbour& who, const Season& season, Difficult difficulty) {
    Ranked place{.account = who.user.objectId};
    for (const MusicData& song : visit.content.Rows(allSongs)) {
        const double when =
            Chance(who.user.objectId, season.number * 10'000 + song.code * difficulties + int(difficulty));
        const int64_t sungAt =
            season.start + int64_t(when * double(season.end - season.start) / (0.3 + 0.7 * who.skill));
        if (sungAt > std::min(visit.now, season.end)) continue;
        if (const int score = ScoreOf(visit, who, song, difficulty, season.end))
            place.points += score, place.updatedAt = std::max(place.updatedAt, sungAt);
    }
    return place;
}

RankedList Board(Visit& visit, const std::vector<Neighbour>& neighbours, const Season& season, Difficult difficulty) {
    std::vector<Ranked> others;
    for (const Neighbour& who : neighbours)
        if (const Ranked place = TotalOf(visit, who, season, difficulty); place.points) others.push_back(place);
    return {visit.store, season.Board(int(difficulty)), std::move(others)};
}

std::optional<Ranked> PlaceIn(Visit& visit, const Season& season, Difficult difficulty) {
    const auto entry = EntryIn(visit, season, int(difficulty));
    if (!entry) return {};
    RankedList board = Board(visit, Neighbours(visit), season, difficulty);
    const auto place = board.Find(visit.account.id);
    if (place) return place;
    board.Put(visit.account.id, entry->Total(), visit.now);  // the leaderboard was cleared while the clock was ahead
    return board.Find(visit.account.id);
}

RankingEvent ListSeason(Visit& visit, Difficult difficulty, bool isTop) {
    Demand(int(difficulty) >= 0 && int(difficulty) < difficulties);
    const Season season = SeasonAt(visit.now);
    const std::vector<Neighbour> neighbours = Neighbours(visit);
    RankedList board = Board(visit, neighbours, season, difficulty);
    RankingEvent page{int(difficulty), season.end, season.IsOn(visit.now), {}};
    for (const Ranked& place : isTop ? board.Top(100) : board.Around(visit.account.id, 10, 10)) {
        const auto user = UserOf(visit, neighbours, place.account);
        if (!user) continue;
        RankingEventRankingList& row = page.ranking.emplace_back();
        row.owner = *user;
        row.totalScore = place.points, row.rank = place.rank + 1, row.updatedAt = place.updatedAt;
    }
    return page;
}

// After the end of a season, only players with an uncollected reward can see it.
RankingEventRankingInfo SeasonInfo(Visit& visit) {
    const Season season = SeasonAt(visit.now);
    RankingEventRankingInfo info{visit.player, season.IsOn(visit.now), season.code(), season.end, {}};
    bool hasReward = false;
    for (int difficulty = 0; difficulty < difficulties; ++difficulty) {
        const auto place = PlaceIn(visit, season, Difficult(difficulty));
        info.rankList.push_back({difficulty, place ? place->points : 0, place ? place->rank + 1 : -1});
        hasReward |= place && !EntryIn(visit, season, difficulty)->isRewarded;
    }
    Demand(info.isEvent || hasReward, ResponseCode::RANKING_EVENT_NO_OPEN);
    return info;
}

void SendPrizes(Visit& visit, const Season& season, Difficult difficulty, int rank) {
    SeasonEntry entry = *EntryIn(visit, season, int(difficulty));
    entry.isRewarded = true;
    visit.PutRound(seasonEntries, int(difficulty), entry);
    for (const RankingEventRewardData& row : visit.content.Rows(rewardRows))
        if (row.rankingEventCode == season.code() && row.difficult == int(difficulty) && row.gradeFrom <= rank &&
            (row.gradeTo < 0 || rank <= row.gradeTo))
            SendRewards(visit, Letter::RankingEvent, row.item);
}

RankingEventReward TakeSeasonReward(Visit& visit, Difficult difficulty) {
    const Season season = SeasonAt(visit.now);
    Demand(!season.IsOn(visit.now), ResponseCode::NOT_REWARD_TIMING);
    const auto place = PlaceIn(visit, season, difficulty);
    Demand(place.has_value(), ResponseCode::RANKING_EVENT_MY_INFO_NONE);
    Demand(!EntryIn(visit, season, int(difficulty))->isRewarded, ResponseCode::RANKING_EVENT_REWARD_ACQUIRED);
    SendPrizes(visit, season, difficulty, place->rank);
    RankingEventReward reward;
    reward.rankingEventCode = season.code(), reward.difficult = int(difficulty), reward.user = visit.player;
    reward.totalScore = place->points, reward.rank = place->rank + 1, reward.updatedAt = place->updatedAt;
    return reward;
}

void ShowRankingEvent(Visit& visit) {
    for (const MusicData& song : visit.content.Rows(allSongs))
        for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL})
            if (song.code % 4) NoteRankingEvent(visit, {song.code, difficulty, 90'000 + song.code * 4130});
}

}

bool IsRankingEventOn(int64_t now) { return SeasonAt(now).IsOn(now); }

void DeliverRankingPrizes(Visit& visit) {
    const int64_t now = SeasonAt(visit.now).number;
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        for (const SeasonEntry& each :
             visit.Get(seasonEntries, int(difficulty)).value_or(Rounds<SeasonEntry>()).All()) {
            if (each.isRewarded || each.season >= now || each.season <= now - seasonsKept) continue;
            const Season season = SeasonAt(visit.now - (now - each.season) * seasonLength);
            if (const auto place = PlaceIn(visit, season, difficulty))
                SendPrizes(visit, season, difficulty, place->rank);
        }
    }
}

void NoteRankingEvent(Visit& visit, const Played& play) {
    const Season season = SeasonAt(visit.now);
    if (!season.IsOn(visit.now) || play.score <= 0) return;
    auto entry = EntryIn(visit, season, int(play.difficulty));
    if (!entry) {  // a player's first score in a season also clears an old leaderboard
        DeliverRankingPrizes(visit);
        const Season old{.number = season.number - seasonsKept};
        RankedList(visit.store, old.Board(int(play.difficulty))).Clear();
        entry = SeasonEntry{.season = season.number};
    }
    auto song = std::ranges::find(entry->songs, play.music, &Song::music);
    if (song == entry->songs.end()) song = entry->songs.insert(song, {play.music, 0});
    if (play.score <= song->score) return;
    song->score = play.score;
    visit.PutRound(seasonEntries, int(play.difficulty), *entry);
    RankedList(visit.store, season.Board(int(play.difficulty))).Put(visit.account.id, entry->Total(), visit.now);
}

void AddRankingEvent(Rules& rules) {
    rules.ForShowcase(ShowRankingEvent);
    rules.On(RankingEventCommand::getRankingInfo, SeasonInfo);
    rules.On(RankingEventCommand::getTop100Rank,
             [](Visit& visit, Difficult difficulty) { return ListSeason(visit, difficulty, true); });
    rules.On(RankingEventCommand::getNearRank,
             [](Visit& visit, Difficult difficulty) { return ListSeason(visit, difficulty, false); });
    rules.Nothing(RankingEventCommand::getUpdateRankInfo);
    rules.On(RankingEventCommand::getReward, TakeSeasonReward);
}

}
