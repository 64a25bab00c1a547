/*
 * Ranks players by their best score of the week in each song, at each difficulty.
 * UpdateSongRanking keeps a sorted list for each chart under the shared account, and
 * CalculateRanking combines it with simulated scores of computer-controlled players when a ranking
 * is requested. The request handlers then cut that ranking down to what they show. Lists are
 * identified by the end of their week, so a new week starts empty without any reset.
 * SimulateBestScore also supplies the ranking event's simulated scores.
 */
#include "music.h"
#include "network/command/game.h"
#include "npcs.h"
#include "player.h"
#include "records/growth/song_goals.h"
#include "sheets.h"

#include <algorithm>
#include <cmath>

namespace velmorine::server {
namespace {

struct RankedScore {
    int64_t account = 0;
    int32_t score = 0;
    static void VisitFields(auto& visit) {
        visit("account", &RankedScore::account), visit("score", &RankedScore::score);
    }
};
struct RankingWeek {
    int64_t endTime = 0;
    std::vector<RankedScore> players;  // sorted by score, best first
    static void VisitFields(auto& visit) {
        visit("endTime", &RankingWeek::endTime), visit("players", &RankingWeek::players);
    }
    int64_t OccurrenceId() const { return endTime; }
};
constexpr Shelf<EventRecords<RankingWeek>> rankingWeeks{"ranking"};
// Limits the stored list of each chart. Computer-controlled players come on top of this.
constexpr size_t maxRankedPlayers = 1000;

// Four keys per song leave room for the difficulties 0 to 2 without collisions: song 12 at
// difficulty 2 has key 50, and song 13 starts at 52.
int64_t RankingKey(int16_t songCode, Difficult difficulty) { return int64_t{songCode} * 4 + int(difficulty); }

// If nobody has a score yet this week, returns an empty week that isn't stored until
// UpdateSongRanking saves it.
RankingWeek CurrentRankingWeek(RequestContext& context, int16_t songCode, Difficult difficulty) {
    const int64_t end = EndOfWeek(context.now);
    return FindEventRecord(context.store, sharedAccountId, rankingWeeks, RankingKey(songCode, difficulty), end)
        .value_or(RankingWeek{end, {}});
}

// The difficulty is used as an array index, so callers must check its range first.
bool HasChart(const MusicData& song, Difficult difficulty) {
    constexpr MediaRef MusicData::* charts[] = {&MusicData::seqEasy, &MusicData::seqNormal, &MusicData::seqHard};
    return !(song.*charts[int(difficulty)]).empty();
}

std::vector<RankingUserInfo> CalculateRanking(RequestContext& context, const std::vector<Npc>& npcs,
                                              const MusicData& song, Difficult difficulty) {
    std::vector<RankingUserInfo> ranking;
    const auto addPlayer = [&](const UserEntity& user, int score) {
        // Fills in the part that RankingUserInfo inherits from UserEntity. The score and rank are
        // set separately.
        static_cast<UserEntity&>(ranking.emplace_back()) = user;
        ranking.back().score = score;
    };
    // The sender's data comes from the request, which may hold changes that aren't saved yet.
    // Other players are loaded from the store, and skipped if they no longer exist.
    for (const RankedScore& rankedScore : CurrentRankingWeek(context, song.code, difficulty).players)
        if (rankedScore.account == context.account.id) addPlayer(context.player, rankedScore.score);
        else if (const auto player = context.store.Get(rankedScore.account, players))
            addPlayer(*player, rankedScore.score);
    for (const Npc& npc : npcs)
        addPlayer(npc.user, SimulateBestScore(context, npc, song, difficulty, EndOfWeek(context.now)));
    // Negating the score puts the highest first, while equal scores are ordered by ascending id.
    // This keeps the order the same between requests.
    std::ranges::sort(ranking, {}, [](const RankingUserInfo& user) { return std::pair(-user.score, user.objectId); });
    for (size_t rank = 0; rank < ranking.size(); ++rank) ranking[rank].rank = int(rank);
    return ranking;
}

MusicRanking GetFullRanking(RequestContext& context, int16_t songCode, Difficult difficulty) {
    const MusicData& song = context.RequireRow(songSheet, songCode);
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD && HasChart(song, difficulty));
    return {EndOfWeek(context.now), CalculateRanking(context, ListNpcs(context), song, difficulty)};
}

MusicRanking GetTopHundred(RequestContext& context, int16_t songCode, Difficult difficulty) {
    MusicRanking ranking = GetFullRanking(context, songCode, difficulty);
    // The minimum matters because resizing a shorter ranking to 100 would add blank players.
    ranking.rankingUserInfo.resize(std::min<size_t>(ranking.rankingUserInfo.size(), 100));
    return ranking;
}

// Returns the leader followed by the player, even if they are the same entry. Without a score this
// week, the player gets only the leader.
MusicRanking GetTopAndOwnEntry(RequestContext& context, int16_t songCode, Difficult difficulty) {
    MusicRanking ranking = GetFullRanking(context, songCode, difficulty);
    auto& users = ranking.rankingUserInfo;
    const auto ownEntry = std::ranges::find(users, context.account.id, &RankingUserInfo::objectId);
    std::vector<RankingUserInfo> shownUsers;
    if (!users.empty()) shownUsers.push_back(users.front());
    if (ownEntry != users.end()) shownUsers.push_back(*ownEntry);
    // `users` refers to the list in the response, and ownEntry points into it, so both entries are
    // copied before it's replaced.
    users = std::move(shownUsers);
    return ranking;
}

HallOfFame GetHallOfFame(RequestContext& context, Difficult difficulty) {
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD);
    HallOfFame hallOfFame{EndOfWeek(context.now), {}};
    // Listed once and reused for all songs.
    const std::vector<Npc> npcs = ListNpcs(context);
    for (const MusicData& song : context.content.Rows(songSheet))
        if (HasChart(song, difficulty))
            if (const auto ranking = CalculateRanking(context, npcs, song, difficulty); !ranking.empty())
                hallOfFame.hallOfFameInfo.push_back({song.code, ranking.front()});
    return hallOfFame;
}

}

// Scores range from half of the song's first score goal to slightly more than its last one.
int SimulateBestScore(const RequestContext& context, const Npc& npc, const MusicData& song, Difficult difficulty,
                      int64_t endOfWeek) {
    const int16_t goalRowCodes[] = {song.easyMusicGoal, song.normalMusicGoal, song.hardMusicGoal};
    const MusicGoalData* goalRow = context.content.Find(songGoalSheet, goalRowCodes[int(difficulty)]);
    if (!goalRow) return 0;
    const double scoreLevels[] = {goalRow->ScoreReached1 * 0.5, double(goalRow->ScoreReached1),
                                  double(goalRow->ScoreReached2), double(goalRow->ScoreReached3),
                                  double(goalRow->ScoreReached4)};
    // The seed depends on the player, week, song and difficulty, so a simulated score stays the
    // same all week.
    const double randomValue = StableRandom(npc.user.objectId, endOfWeek / 1000 + RankingKey(song.code, difficulty));
    // Skill sets the position among the five levels, and chance shifts it by up to 0.4 levels
    // either way. The limit of 0.9999 keeps the position below 4, so that the level above it
    // exists.
    const double levelPosition = std::clamp(npc.skill + (randomValue - 0.5) * 0.2, 0., 0.9999) * 4;
    const double lowerScore = scoreLevels[int(levelPosition)], upperScore = scoreLevels[int(levelPosition) + 1];
    // Interpolates by ratio instead of difference. Halfway between 200,000 and 288,000, the score
    // is 200,000 * 1.44^0.5 = 240,000, and a random value of 0.5 adds 2%, giving about 244,800.
    // The lower limit of 1 avoids a division by zero.
    return int(lowerScore * std::pow(upperScore / std::max(lowerScore, 1.), levelPosition - int(levelPosition)) *
               (1 + 0.04 * randomValue));
}

void UpdateSongRanking(RequestContext& context, const PlayResult& play) {
    RankingWeek week = CurrentRankingWeek(context, play.songCode, play.difficulty);
    const auto ownBest = std::ranges::find(week.players, context.account.id, &RankedScore::account);
    if (ownBest != week.players.end()) {
        // An equal score changes nothing, so the player keeps the earlier place.
        if (ownBest->score >= play.score) return;
        week.players.erase(ownBest);
    }
    // Inserts behind equal scores: a new 700 in 900, 700, 500 goes right before 500. This keeps
    // the list sorted without sorting it again.
    const auto insertPosition =
        std::ranges::find_if(week.players, [&](auto& rankedScore) { return rankedScore.score < play.score; });
    week.players.insert(insertPosition, {context.account.id, play.score});
    // Drops the last player when the list exceeds the limit, which may be the one just added.
    week.players.resize(std::min(week.players.size(), maxRankedPlayers));
    SaveEventRecord(context.store, sharedAccountId, rankingWeeks, RankingKey(play.songCode, play.difficulty), week);
}

void AddRankingRules(Rules& rules) {
    rules.AddHandler(GameCommand::getRankTopNMe, GetTopAndOwnEntry);
    rules.AddHandler(GameCommand::getRankTopHundred, GetTopHundred);
    rules.AddHandler(GameCommand::getRankOfHonor, GetHallOfFame);
    rules.AddEmptyHandler(GameCommand::getRank);
}

}
