/*
 * Keeps each player's best song scores per season and difficulty, and derives leaderboards and
 * rewards from them. AddRankingEventScore updates the player's own record, then writes its total
 * to the stored leaderboard. Reads go through GetSeasonLeaderboard, which mixes in simulated
 * entries for computer-controlled players, so ranks count both. The player's record is the source
 * of truth: FindLeaderboardEntry rebuilds a missing entry from it. Rewards leave through
 * SendSeasonRewards, whether the player asks for them or DeliverRankingRewards finds them
 * uncollected, and isRewarded keeps the two paths from paying twice.
 */
#include "ranking_event.h"

#include "../leaderboard.h"
#include "messages.h"
#include "network/command/events.h"
#include "npcs.h"
#include "records/asset/events.h"

#include <algorithm>
#include <numeric>

// The ranking event: at each difficulty, players are ranked by the sum of their best scores in all songs. A season
// lasts two weeks. Scores count during the first ten days. After that, players can see the result and request their
// rewards, which are sent to the message box. Rewards that they haven't requested are sent after the season.
namespace velmorine::server {
namespace {

constexpr Sheet<RankingEventRewardData> seasonRewardSheet{"rankingeventrewarddata"};

constexpr int difficultyCount = 3;

// Seasons aren't stored. SeasonAt computes them from the clock, so the number alone identifies a
// season in records and leaderboard names.
struct Season {
    int64_t number, start, end;                       // scores count from start to end
    // Two sets of reward rows take turns: season 100 uses code 1, season 101 uses code 2.
    int code() const { return int(number % 2) + 1; }  // rankingEventCode of its rewards
    // The end is exclusive. The start isn't checked because SeasonAt returns a season that has
    // already begun.
    bool IsRunning(int64_t now) const { return now < end; }
    std::string LeaderboardName(int difficulty) const {
        return "ranking/" + std::to_string(number) + "/" + std::to_string(difficulty);
    }
};
constexpr int64_t seasonLength = 14 * day;
constexpr int keptSeasonCount = 13;  // number of seasons after which leaderboards are cleared and rewards expire

// Goes back to the Monday that began this week, and one week further if that week's number is odd.
// Weeks 2932 and 2933 thus both belong to season 1466, which starts with week 2932. Mondays aren't
// exact multiples of a week since 1970, but the division drops the same remainder for each of
// them.
Season SeasonAt(int64_t now) {
    const int64_t week = 7 * day, thisMonday = EndOfWeek(now) - week, weekNumber = thisMonday / week,
                  start = thisMonday - weekNumber % 2 * week;
    return {weekNumber / 2, start, start + 10 * day};
}

struct SongScore {
    int16_t songCode = 0;
    int32_t score = 0;
    static void VisitFields(auto& visit) { visit("music", &SongScore::songCode), visit("score", &SongScore::score); }
};
struct SeasonScores {  // a player's results in one season, at one difficulty
    int64_t season = 0;
    std::vector<SongScore> songs;  // best score in each song
    // Set when the rewards are sent, and checked before sending them.
    bool isRewarded = false;
    static void VisitFields(auto& visit) {
        visit("season", &SeasonScores::season), visit("songs", &SeasonScores::songs),
            visit("isRewarded", &SeasonScores::isRewarded);
    }
    // The sum starts as a 64-bit value so that many 32-bit scores can't overflow it.
    int64_t Total() const {
        return std::accumulate(songs.begin(), songs.end(), int64_t{0},
                               [](int64_t sum, auto& song) { return sum + song.score; });
    }
    int64_t OccurrenceId() const { return season; }
};
// Stored per player with the difficulty as key. Within a key, OccurrenceId tells the seasons
// apart.
constexpr Shelf<EventRecords<SeasonScores>> seasonScores{"rankingevent"};

std::optional<SeasonScores> FindSeasonScores(RequestContext& context, const Season& season, int difficulty) {
    return context.FindEventRecord(seasonScores, difficulty, season.number);
}

// Simulates a computer-controlled player's total score. More skilled players play more songs, and play them earlier.
LeaderboardEntry SimulateLeaderboardEntry(const RequestContext& context, const Npc& npc, const Season& season,
                                          Difficult difficulty) {
    LeaderboardEntry entry{.account = npc.user.objectId};
    for (const MusicData& song : context.content.Rows(songSheet)) {
        // The seed contains no current time, so repeated requests in a season simulate the same
        // plays. Song codes up to 3332 keep the seeds of different seasons apart, as 3332 * 3 + 2
        // is still below 10,000.
        const double random =
            StableRandom(npc.user.objectId, season.number * 10'000 + song.code * difficultyCount + int(difficulty));
        // Dividing by a number below 1 stretches the time beyond the season for less skilled
        // players. With a random value of 0.5, skill 1 plays the song after 5 days, but skill 0
        // after 16.7 days, which is too late to count.
        const int64_t playedAt =
            season.start + int64_t(random * double(season.end - season.start) / (0.3 + 0.7 * npc.skill));
        // Skips plays that are still in the future, so totals grow during the season and stay
        // fixed after its end.
        if (playedAt > std::min(context.now, season.end)) continue;
        // Passing the season's end instead of the week's keeps the simulated score the same in
        // both weeks. A score of 0 means that the song has no goals at this difficulty, and it
        // doesn't count as played.
        if (const int score = SimulateBestScore(context, npc, song, difficulty, season.end))
            entry.points += score, entry.updatedAt = std::max(entry.updatedAt, playedAt);
    }
    return entry;
}

Leaderboard GetSeasonLeaderboard(RequestContext& context, const std::vector<Npc>& npcs, const Season& season,
                                 Difficult difficulty) {
    std::vector<LeaderboardEntry> npcEntries;
    for (const Npc& npc : npcs)
        if (const LeaderboardEntry entry = SimulateLeaderboardEntry(context, npc, season, difficulty); entry.points)
            npcEntries.push_back(entry);
    return {context.store, season.LeaderboardName(int(difficulty)), std::move(npcEntries)};
}

// Returns nothing if the player has no scores in the season. Callers rely on the reverse too: when
// there is an entry, FindSeasonScores has a value and can be dereferenced.
std::optional<LeaderboardEntry> FindLeaderboardEntry(RequestContext& context, const Season& season,
                                                     Difficult difficulty) {
    const auto ownScores = FindSeasonScores(context, season, int(difficulty));
    if (!ownScores) return {};
    Leaderboard leaderboard = GetSeasonLeaderboard(context, ListNpcs(context), season, difficulty);
    const auto leaderboardEntry = leaderboard.Find(context.account.id);
    if (leaderboardEntry) return leaderboardEntry;
    // The entry was lost, for example because the leaderboard was cleared while the clock was ahead. Restores it.
    leaderboard.Put(context.account.id, ownScores->Total(), context.now);
    return leaderboard.Find(context.account.id);
}

RankingEvent ListSeasonRanking(RequestContext& context, Difficult difficulty, bool isTop) {
    // The difficulty comes straight from the request, so it's checked before it becomes part of a
    // leaderboard name.
    Require(int(difficulty) >= 0 && int(difficulty) < difficultyCount);
    const Season season = SeasonAt(context.now);
    const std::vector<Npc> npcs = ListNpcs(context);
    Leaderboard leaderboard = GetSeasonLeaderboard(context, npcs, season, difficulty);
    RankingEvent response{int(difficulty), season.end, season.IsRunning(context.now), {}};
    for (const LeaderboardEntry& leaderboardEntry :
         isTop ? leaderboard.TopEntries(100) : leaderboard.EntriesAround(context.account.id, 10, 10)) {
        const auto user = FindUser(context, npcs, leaderboardEntry.account);
        // Players that can't be found are left out, but the others keep their ranks, so the list
        // can have gaps.
        if (!user) continue;
        RankingEventRankingList& row = response.ranking.emplace_back();
        row.owner = *user;
        // Leaderboard ranks count from 0, those in the response from 1.
        row.totalScore = leaderboardEntry.points, row.rank = leaderboardEntry.rank + 1,
        row.updatedAt = leaderboardEntry.updatedAt;
    }
    return response;
}

// Rejects the request if scores no longer count and the player has no reward left to collect.
RankingEventRankingInfo GetSeasonInfo(RequestContext& context) {
    const Season season = SeasonAt(context.now);
    RankingEventRankingInfo response{context.player, season.IsRunning(context.now), season.code(), season.end, {}};
    bool hasReward = false;
    for (int difficulty = 0; difficulty < difficultyCount; ++difficulty) {
        const auto leaderboardEntry = FindLeaderboardEntry(context, season, Difficult(difficulty));
        // A difficulty without scores is still listed, with 0 points and rank -1.
        response.rankList.push_back({difficulty, leaderboardEntry ? leaderboardEntry->points : 0,
                                     leaderboardEntry ? leaderboardEntry->rank + 1 : -1});
        // The entry is tested first because the record can only be dereferenced if there is one.
        hasReward |= leaderboardEntry && !FindSeasonScores(context, season, difficulty)->isRewarded;
    }
    Require(response.isEvent || hasReward, ResponseCode::RANKING_EVENT_NO_OPEN);
    return response;
}

void SendSeasonRewards(RequestContext& context, const Season& season, Difficult difficulty, int rank) {
    // Requires that the player has scores in this season, which both callers ensure by finding the
    // leaderboard entry first.
    SeasonScores ownScores = *FindSeasonScores(context, season, int(difficulty));
    ownScores.isRewarded = true;
    context.SaveEventRecord(seasonScores, int(difficulty), ownScores);
    // Sends every row that matches the season's code, the difficulty and the rank. Both bounds are
    // inclusive, and a negative gradeTo means that the range has no end.
    for (const RankingEventRewardData& row : context.content.Rows(seasonRewardSheet))
        if (row.rankingEventCode == season.code() && row.difficult == int(difficulty) && row.gradeFrom <= rank &&
            (row.gradeTo < 0 || rank <= row.gradeTo))
            SendRewards(context, MessageTemplate::RankingEvent, row.item);
}

// Unlike DeliverRankingRewards, this pays for the current season, in the four days between the end
// of scoring and the next season.
RankingEventReward CollectSeasonReward(RequestContext& context, Difficult difficulty) {
    const Season season = SeasonAt(context.now);
    Require(!season.IsRunning(context.now), ResponseCode::NOT_REWARD_TIMING);
    const auto leaderboardEntry = FindLeaderboardEntry(context, season, difficulty);
    Require(leaderboardEntry.has_value(), ResponseCode::RANKING_EVENT_MY_INFO_NONE);
    Require(!FindSeasonScores(context, season, int(difficulty))->isRewarded,
            ResponseCode::RANKING_EVENT_REWARD_ACQUIRED);
    SendSeasonRewards(context, season, difficulty, leaderboardEntry->rank);
    RankingEventReward reward;
    reward.rankingEventCode = season.code(), reward.difficult = int(difficulty), reward.user = context.player;
    reward.totalScore = leaderboardEntry->points, reward.rank = leaderboardEntry->rank + 1,
    reward.updatedAt = leaderboardEntry->updatedAt;
    return reward;
}

// Skips songs whose code is a multiple of 4, so the sample player hasn't played everything. Song
// 10 gets 90,000 + 41,300 = 131,300 points. Between seasons, AddRankingEventScore ignores these
// scores.
void SetUpDemoRankingEvent(RequestContext& context) {
    for (const MusicData& song : context.content.Rows(songSheet))
        for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL})
            if (song.code % 4) AddRankingEventScore(context, {song.code, difficulty, 90'000 + song.code * 4130});
}

}

bool IsRankingEventRunning(int64_t now) { return SeasonAt(now).IsRunning(now); }

void DeliverRankingRewards(RequestContext& context) {
    const int64_t currentSeason = SeasonAt(context.now).number;
    for (const Difficult difficulty : {Difficult::EASY, Difficult::NORMAL, Difficult::HARD}) {
        for (const SeasonScores& ownScores :
             context.Get(seasonScores, int(difficulty)).value_or(EventRecords<SeasonScores>()).All()) {
            // Leaves out the current season, which the player can still collect from, and those
            // whose leaderboards may already be cleared. In season 1466, this covers seasons 1454
            // to 1465.
            if (ownScores.isRewarded || ownScores.season >= currentSeason ||
                ownScores.season <= currentSeason - keptSeasonCount)
                continue;
            // Going back by whole seasons lands at the same point within the older season, so
            // SeasonAt returns its exact dates. Three seasons back is 42 days.
            const Season season = SeasonAt(context.now - (currentSeason - ownScores.season) * seasonLength);
            if (const auto leaderboardEntry = FindLeaderboardEntry(context, season, difficulty))
                SendSeasonRewards(context, season, difficulty, leaderboardEntry->rank);
        }
    }
}

void AddRankingEventScore(RequestContext& context, const PlayResult& play) {
    const Season season = SeasonAt(context.now);
    if (!season.IsRunning(context.now) || play.score <= 0) return;
    auto ownScores = FindSeasonScores(context, season, int(play.difficulty));
    if (!ownScores) {  // the player's first score this season, at this difficulty, also clears an old leaderboard
        DeliverRankingRewards(context);
        // The number is enough here, because LeaderboardName uses no other field.
        const Season expiredSeason{.number = season.number - keptSeasonCount};
        Leaderboard(context.store, expiredSeason.LeaderboardName(int(play.difficulty))).Clear();
        ownScores = SeasonScores{.season = season.number};
    }
    auto song = std::ranges::find(ownScores->songs, play.songCode, &SongScore::songCode);
    // Inserting can move the elements, so the iterator must be replaced by the returned one.
    // Starting at 0 means that a first score, which is positive here, always passes the next check
    // and gets saved.
    if (song == ownScores->songs.end()) song = ownScores->songs.insert(song, {play.songCode, 0});
    if (play.score <= song->score) return;
    song->score = play.score;
    context.SaveEventRecord(seasonScores, int(play.difficulty), *ownScores);
    // Writes the whole total rather than adding the difference, so the leaderboard can't drift
    // from the record. Simulated entries aren't needed for writing.
    Leaderboard(context.store, season.LeaderboardName(int(play.difficulty)))
        .Put(context.account.id, ownScores->Total(), context.now);
}

void AddRankingEventRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoRankingEvent);
    rules.AddHandler(RankingEventCommand::getRankingInfo, GetSeasonInfo);
    rules.AddHandler(RankingEventCommand::getTop100Rank, [](RequestContext& context, Difficult difficulty) {
        return ListSeasonRanking(context, difficulty, /*isTop=*/true);
    });
    rules.AddHandler(RankingEventCommand::getNearRank, [](RequestContext& context, Difficult difficulty) {
        return ListSeasonRanking(context, difficulty, /*isTop=*/false);
    });
    rules.AddEmptyHandler(RankingEventCommand::getUpdateRankInfo);
    rules.AddHandler(RankingEventCommand::getReward, CollectSeasonReward);
}

}
