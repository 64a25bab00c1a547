#include "league_weeks.h"

#include "cards.h"
#include "music.h"

#include <algorithm>

namespace velmorine::server {
namespace {

// Picks one of the themes of the cards in the song's album.
int16_t ThemeFor(const RequestContext& context, const MusicData& song, int64_t number) {
    std::vector<int16_t> themes;
    for (const CardData& card : context.content.Rows(allCards))
        if (card.album == song.album && card.type == CardType::Normal && !std::ranges::count(themes, card.theme))
            themes.push_back(card.theme);
    return themes.empty() ? int16_t{-1} : themes[size_t(number) % themes.size()];
}

}

LeagueWeek WeekOf(const RequestContext& context, int64_t end) {
    constexpr int eventEvery = 4, themeEvery = 3;
    const int64_t number = DayOf(end) / 7;
    LeagueWeek week{.end = end, .isEvent = number % eventEvery == 0};
    std::vector<const MusicData*> songs;  // available to all players
    for (const MusicData& song : context.content.Rows(allSongs))
        if (song.index >= 0 && !song.isLocked) songs.push_back(&song);
    if (songs.empty()) return week;
    const MusicData& song = *songs[size_t(number) % songs.size()];
    week.appointMusic = song.code;
    if (number % themeEvery == 0) week.appointTheme = ThemeFor(context, song, number / themeEvery);
    return week;
}

void LeagueScores::Add(const LeagueWeek& week, Song song, bool isAppointed, int64_t now) {
    const int before = Total(week);
    const auto found = std::ranges::find(songs, song.music, &Song::music);
    if (found == songs.end()) songs.push_back(song);
    else found->score = std::max(found->score, song.score);
    std::ranges::sort(songs, {}, [](const Song& each) { return std::pair(-each.score, each.music); });
    if (isAppointed) appointScore = std::max(appointScore, song.score);
    if (Total(week) != before) updatedAt = now;
}

int LeagueScores::Total(const LeagueWeek& week) const {
    int64_t total = appointScore;
    for (size_t i = 0; i < std::min(songs.size(), week.SongCount()); ++i) total += songs[i].score;
    return int(std::min<int64_t>(total, INT32_MAX));
}

std::vector<Neighbour> Rivals(const RequestContext& context, const LeagueWeek& week, LeagueWeeklyClass league,
                              int group, size_t count) {
    constexpr size_t near = 26;  // candidates of similar skill
    std::vector<Neighbour> all = Neighbours(context);
    std::ranges::sort(all, {}, &Neighbour::skill);
    const size_t highest = all.size() - std::min(near, all.size());
    all.erase(all.begin(),
              all.begin() + ptrdiff_t(highest * size_t(league) / size_t(LeagueWeeklyClass::CLASS_MASTER_3)));
    all.resize(std::min(near, all.size()));
    std::ranges::sort(all, {},
                      [&](const Neighbour& who) { return Chance(who.user.objectId, week.end / 1000 + group); });
    all.resize(std::min(count, all.size()));
    return all;
}

LeagueScores ScoresOf(const RequestContext& context, const Neighbour& who, const LeagueWeek& week, int64_t now) {
    const auto chance = [&](int64_t what) { return Chance(who.user.objectId, week.end / 1000 + what); };
    const Difficult difficulty = who.skill < 0.35  ? Difficult::EASY
                                 : who.skill < 0.7 ? Difficult::NORMAL
                                                   : Difficult::HARD;
    const double eagerness = (who.skill + chance(1)) / 2;  // determines how many songs they play
    struct Play {
        int64_t at = 0;
        const MusicData* song = nullptr;
    };
    std::vector<Play> plays;
    for (const MusicData& song : context.content.Rows(allSongs)) {
        if (song.index < 0) continue;
        const bool isAppointed = song.code == week.appointMusic;
        if (chance(1000 + song.code) > (isAppointed ? 0.4 : 0.2) + 0.7 * eagerness) continue;
        for (int time = 1; time <= 3; ++time)
            plays.push_back({week.end - int64_t(chance(song.code * 10'000 + time) * weekLength), &song});
    }
    std::ranges::sort(plays, {}, [](const Play& play) { return std::pair(play.at, play.song->code); });
    LeagueScores scores;
    std::unordered_map<int16_t, int> times;
    for (const auto& [at, song] : plays) {
        if (at > now) break;
        constexpr double shares[] = {0.84, 0.93, 1};
        const int best = ScoreOf(context, who, *song, difficulty, week.end);
        const int score = int(best * shares[times[song->code]++]);
        scores.Add(week, {song->code, score}, song->code == week.appointMusic, at);
    }
    return scores;
}

}
