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

std::optional<SeasonEntry> EntryIn(RequestContext& context, const Season& season, int difficulty) {
    return context.GetRound(seasonEntries, difficulty, season.number);
}

// Simulates a computer-controlled player, who plays more songs the higher the skill is, one after the other.
Ranked TotalOf(const RequestContext& context, const Neighbour& who, const Season& season, Difficult difficulty) {
    Ranked place{.account = who.user.objectId};
    for (const MusicData& song : context.content.Rows(allSongs)) {
        const double when =
            Chance(who.user.objectId, season.number * 10'000 + song.code * difficulties + int(difficulty));
        const int64_t sungAt =
            season.start + int64_t(when * double(season.end - season.start) / (0.3 + 0.7 * who.skill));
        if (sungAt > std::min(context.now, season.end)) continue;
        if (const int score = ScoreOf(context, who, song, difficulty, season.end))
            place.points += score, place.updatedAt = std::max(place.updatedAt, sungAt);
    }
    return place;
}

RankedList Board(RequestContext& context, const std::vector<Neighbour>& neighbours, const Season& season,
                 Difficult difficulty) {
    std::vector<Ranked> others;
    for (const Neighbour& who : neighbours)
        if (const Ranked place = TotalOf(context, who, season, difficulty); place.points) others.push_back(place);
    return {context.store, season.Board(int(difficulty)), std::move(others)};
}

std::optional<Ranked> PlaceIn(RequestContext& context, const Season& season, Difficult difficulty) {
    const auto entry = EntryIn(context, season, int(difficulty));
    if (!entry) return {};
    RankedList board = Board(context, Neighbours(context), season, difficulty);
    const auto place = board.Find(context.account.id);
    if (place) return place;
    board.Put(context.account.id, entry->Total(),
              context.now);  // the leaderboard was cleared while the clock was ahead
    return board.Find(context.account.id);
}

RankingEvent ListSeason(RequestContext& context, Difficult difficulty, bool isTop) {
    Require(int(difficulty) >= 0 && int(difficulty) < difficulties);
    const Season season = SeasonAt(context.now);
    const std::vector<Neighbour> neighbours = Neighbours(context);
    RankedList board = Board(context, neighbours, season, difficulty);
    RankingEvent page{int(difficulty), season.end, season.IsOn(context.now), {}};
    for (const Ranked& place : isTop ? board.Top(100) : board.Around(context.account.id, 10, 10)) {
        const auto user = UserOf(context, neighbours, place.account);
        if (!user) continue;
        RankingEventRankingList& row = page.ranking.emplace_back();
        row.owner = *user;
        row.totalScore = place.points, row.rank = place.rank + 1, row.updatedAt = place.updatedAt;
    }
    return page;
}

// After the end of a season, only players with an uncollected reward can see it.
RankingEventRankingInfo SeasonInfo(RequestContext& context) {
    const Season season = SeasonAt(context.now);
    RankingEventRankingInfo info{context.player, season.IsOn(context.now), season.code(), season.end, {}};
    bool hasReward = false;
    for (int difficulty = 0; difficulty < difficulties; ++difficulty) {
        const auto place = PlaceIn(context, season, Difficult(difficulty));
        info.rankList.push_back({difficulty, place ? place->points : 0, place ? place->rank + 1 : -1});
        hasReward |= place && !EntryIn(context, season, difficulty)->isRewarded;
    }
    Require(info.isEvent || hasReward, ResponseCode::RANKING_EVENT_NO_OPEN);
    return info;
}

void SendPrizes(RequestContext& context, const Season& season, Difficult difficulty, int rank) {
    SeasonEntry entry = *EntryIn(context, season, int(difficulty));
    entry.isRewarded = true;
    context.PutRound(seasonEntries, int(difficulty), entry);
    for (const RankingEventRewardData& row : context.content.Rows(rewardRows))
        if (row.rankingEventCode == season.code() && row.difficult == int(difficulty) && row.gradeFrom <= rank &&
            (row.gradeTo < 0 || rank <= row.gradeTo))
            SendRewards(context, Letter::RankingEvent, row.item);
}

RankingEventReward TakeSeasonReward(RequestContext& context, Difficult difficulty) {
    const Season season = SeasonAt(context.now);
    Require(!season.IsOn(context.now), ResponseCode::NOT_REWARD_TIMING);
    const auto place = PlaceIn(context, season, difficulty);
    Require(place.has_value(), ResponseCode::RANKING_EVENT_MY_INFO_NONE);
    Require(!EntryIn(context, season, int(difficulty))->isRewarded, ResponseCode::RANKING_EVENT_REWARD_ACQUIRED);
    SendPrizes(context, season, difficulty, place->rank);
    RankingEventReward reward;
    reward.rankingEventCode = season.code(), reward.difficult = int(difficulty), reward.user = context.player;
    reward.totalScore = place->points, reward.rank = place->rank + 1, reward.updatedAt = place->updatedAt;
    return reward;
}

void ShowRankingEvent(RequestContext& context) {
    for (const MusicData& song : context.content.Rows(allSongs))
        for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL})
            if (song.code % 4) NoteRankingEvent(context, {song.code, difficulty, 90'000 + song.code * 4130});
}

}

bool IsRankingEventOn(int64_t now) { return SeasonAt(now).IsOn(now); }

void DeliverRankingPrizes(RequestContext& context) {
    const int64_t now = SeasonAt(context.now).number;
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        for (const SeasonEntry& each :
             context.Get(seasonEntries, int(difficulty)).value_or(Rounds<SeasonEntry>()).All()) {
            if (each.isRewarded || each.season >= now || each.season <= now - seasonsKept) continue;
            const Season season = SeasonAt(context.now - (now - each.season) * seasonLength);
            if (const auto place = PlaceIn(context, season, difficulty))
                SendPrizes(context, season, difficulty, place->rank);
        }
    }
}

void NoteRankingEvent(RequestContext& context, const Played& play) {
    const Season season = SeasonAt(context.now);
    if (!season.IsOn(context.now) || play.score <= 0) return;
    auto entry = EntryIn(context, season, int(play.difficulty));
    if (!entry) {  // a player's first score in a season also clears an old leaderboard
        DeliverRankingPrizes(context);
        const Season old{.number = season.number - seasonsKept};
        RankedList(context.store, old.Board(int(play.difficulty))).Clear();
        entry = SeasonEntry{.season = season.number};
    }
    auto song = std::ranges::find(entry->songs, play.music, &Song::music);
    if (song == entry->songs.end()) song = entry->songs.insert(song, {play.music, 0});
    if (play.score <= song->score) return;
    song->score = play.score;
    context.PutRound(seasonEntries, int(play.difficulty), *entry);
    RankedList(context.store, season.Board(int(play.difficulty))).Put(context.account.id, entry->Total(), context.now);
}

void AddRankingEvent(Rules& rules) {
    rules.ForShowcase(ShowRankingEvent);
    rules.On(RankingEventCommand::getRankingInfo, SeasonInfo);
    rules.On(RankingEventCommand::getTop100Rank,
             [](RequestContext& context, Difficult difficulty) { return ListSeason(context, difficulty, true); });
    rules.On(RankingEventCommand::getNearRank,
             [](RequestContext& context, Difficult difficulty) { return ListSeason(context, difficulty, false); });
    rules.Nothing(RankingEventCommand::getUpdateRankInfo);
    rules.On(RankingEventCommand::getReward, TakeSeasonReward);
}

}
