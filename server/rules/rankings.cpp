#include "music.h"
#include "neighbours.h"
#include "network/command/game.h"
#include "player.h"
#include "records/growth/song_goals.h"
#include "sheets.h"

#include <algorithm>
#include <cmath>

// Weekly rankings for each song and difficulty.
namespace velmorine::server {
namespace {

struct Best {
    int64_t account = 0;
    int32_t score = 0;
    static void Fields(auto& f) { f("account", &Best::account), f("score", &Best::score); }
};
struct RankingWeek {
    int64_t endTime = 0;
    std::vector<Best> players;  // best first
    static void Fields(auto& f) { f("endTime", &RankingWeek::endTime), f("players", &RankingWeek::players); }
    int64_t Time() const { return endTime; }
};
constexpr Shelf<Rounds<RankingWeek>> rankingWeeks{"ranking"};
constexpr size_t mostRanked = 1000;

int64_t RankingKey(int16_t music, Difficult difficulty) { return int64_t{music} * 4 + int(difficulty); }

RankingWeek ThisRankingWeek(RequestContext& context, int16_t music, Difficult difficulty) {
    const int64_t end = EndOfWeek(context.now);
    return GetRound(context.store, everybody, rankingWeeks, RankingKey(music, difficulty), end)
        .value_or(RankingWeek{end, {}});
}

bool HasChart(const MusicData& song, Difficult difficulty) {
    constexpr MediaRef MusicData::* charts[] = {&MusicData::seqEasy, &MusicData::seqNormal, &MusicData::seqHard};
    return !(song.*charts[int(difficulty)]).empty();
}

std::vector<RankingUserInfo> RankingOf(RequestContext& context, const std::vector<Neighbour>& neighbours,
                                       const MusicData& song, Difficult difficulty) {
    std::vector<RankingUserInfo> all;
    const auto add = [&](const UserEntity& user, int score) {
        static_cast<UserEntity&>(all.emplace_back()) = user;
        all.back().score = score;
    };
    for (const Best& best : ThisRankingWeek(context, song.code, difficulty).players)
        if (best.account == context.account.id) add(context.player, best.score);
        else if (const auto player = context.store.Get(best.account, players)) add(*player, best.score);
    for (const Neighbour& who : neighbours)
        add(who.user, ScoreOf(context, who, song, difficulty, EndOfWeek(context.now)));
    std::ranges::sort(all, {}, [](const RankingUserInfo& user) { return std::pair(-user.score, user.objectId); });
    for (size_t rank = 0; rank < all.size(); ++rank) all[rank].rank = int(rank);
    return all;
}

MusicRanking WholeRanking(RequestContext& context, int16_t music, Difficult difficulty) {
    const MusicData& song = context.Row(allSongs, music);
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD && HasChart(song, difficulty));
    return {EndOfWeek(context.now), RankingOf(context, Neighbours(context), song, difficulty)};
}

MusicRanking TopHundred(RequestContext& context, int16_t music, Difficult difficulty) {
    MusicRanking ranking = WholeRanking(context, music, difficulty);
    ranking.rankingUserInfo.resize(std::min<size_t>(ranking.rankingUserInfo.size(), 100));
    return ranking;
}

MusicRanking TopAndMe(RequestContext& context, int16_t music, Difficult difficulty) {
    MusicRanking ranking = WholeRanking(context, music, difficulty);
    auto& all = ranking.rankingUserInfo;
    const auto me = std::ranges::find(all, context.account.id, &RankingUserInfo::objectId);
    std::vector<RankingUserInfo> both;
    if (!all.empty()) both.push_back(all.front());
    if (me != all.end()) both.push_back(*me);
    all = std::move(both);
    return ranking;
}

HallOfFame BestOfAllSongs(RequestContext& context, Difficult difficulty) {
    Require(difficulty >= Difficult::EASY && difficulty <= Difficult::HARD);
    HallOfFame hall{EndOfWeek(context.now), {}};
    const std::vector<Neighbour> neighbours = Neighbours(context);
    for (const MusicData& song : context.content.Rows(allSongs))
        if (HasChart(song, difficulty))
            if (const auto ranking = RankingOf(context, neighbours, song, difficulty); !ranking.empty())
                hall.hallOfFameInfo.push_back({song.code, ranking.front()});
    return hall;
}

}

// Scores range from half of the song's first goal to a little more than its last one, which requires the best cards.
int ScoreOf(const RequestContext& context, const Neighbour& who, const MusicData& song, Difficult difficulty,
            int64_t endOfWeek) {
    const int16_t rows[] = {song.easyMusicGoal, song.normalMusicGoal, song.hardMusicGoal};
    const MusicGoalData* row = context.content.Find(goalRows, rows[int(difficulty)]);
    if (!row) return 0;
    const double steps[] = {row->ScoreReached1 * 0.5, double(row->ScoreReached1), double(row->ScoreReached2),
                            double(row->ScoreReached3), double(row->ScoreReached4)};
    const double luck = Chance(who.user.objectId, endOfWeek / 1000 + RankingKey(song.code, difficulty));
    const double place = std::clamp(who.skill + (luck - 0.5) * 0.2, 0., 0.9999) * 4;
    const double from = steps[int(place)], to = steps[int(place) + 1];
    return int(from * std::pow(to / std::max(from, 1.), place - int(place)) * (1 + 0.04 * luck));
}

void NoteRanking(RequestContext& context, const Played& play) {
    RankingWeek week = ThisRankingWeek(context, play.music, play.difficulty);
    const auto mine = std::ranges::find(week.players, context.account.id, &Best::account);
    if (mine != week.players.end()) {
        if (mine->score >= play.score) return;
        week.players.erase(mine);
    }
    const auto place = std::ranges::find_if(week.players, [&](auto& best) { return best.score < play.score; });
    week.players.insert(place, {context.account.id, play.score});
    week.players.resize(std::min(week.players.size(), mostRanked));
    PutRound(context.store, everybody, rankingWeeks, RankingKey(play.music, play.difficulty), week);
}

void AddRankings(Rules& rules) {
    rules.On(GameCommand::getRankTopNMe, TopAndMe);
    rules.On(GameCommand::getRankTopHundred, TopHundred);
    rules.On(GameCommand::getRankOfHonor, BestOfAllSongs);
    rules.Nothing(GameCommand::getRank);
}

}
