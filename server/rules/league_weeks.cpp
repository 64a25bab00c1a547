/*
 * Works out the league's weekly rules, the scoring and the computer-controlled rivals from the end
 * of the week, the content tables and seeded random numbers. GetLeagueWeek sets the rules by which
 * LeagueScores counts songs. ChooseRivals picks a group's rivals, and SimulateLeagueScores passes
 * their plays through the same Add() as real scores. Nothing is stored here, so equal inputs must
 * keep giving equal results whenever standings are recalculated.
 */
#include "league_weeks.h"

#include "cards.h"
#include "music.h"

#include <algorithm>

namespace velmorine::server {
namespace {

// Returns one of the themes of the normal cards in the song's album, or -1 if there are none.
int16_t ChooseTheme(const RequestContext& context, const MusicData& song, int64_t themeNumber) {
    std::vector<int16_t> themes;
    for (const CardData& card : context.content.Rows(cardDesignSheet))
        if (card.album == song.album && card.type == CardType::Normal && !std::ranges::count(themes, card.theme))
            themes.push_back(card.theme);
    return themes.empty() ? int16_t{-1} : themes[size_t(themeNumber) % themes.size()];
}

}

// The cycles overlap: week 12 is an event with a theme, week 15 only has a theme, and week 16 is
// only an event. Without unlocked songs, the week keeps its default song and theme.
LeagueWeek GetLeagueWeek(const RequestContext& context, int64_t end) {
    constexpr int eventInterval = 4, themeInterval = 3;
    const int64_t weekNumber = DayOf(end) / 7;
    LeagueWeek week{.end = end, .isEvent = weekNumber % eventInterval == 0};
    std::vector<const MusicData*> unlockedSongs;  // songs that are available to all players
    for (const MusicData& song : context.content.Rows(songSheet))
        if (song.index >= 0 && !song.isLocked) unlockedSongs.push_back(&song);
    if (unlockedSongs.empty()) return week;
    const MusicData& song = *unlockedSongs[size_t(weekNumber) % unlockedSongs.size()];
    week.appointMusic = song.code;
    // Theme weeks are multiples of 3. Without the division, an album with three themes would
    // always get its first one.
    if (weekNumber % themeInterval == 0) week.appointTheme = ChooseTheme(context, song, weekNumber / themeInterval);
    return week;
}

void LeagueScores::Add(const LeagueWeek& week, Song song, bool isSongOfTheWeek, int64_t now) {
    const int oldTotal = Total(week);
    const auto existingSong = std::ranges::find(songs, song.songCode, &Song::songCode);
    if (existingSong == songs.end()) songs.push_back(song);
    else existingSong->score = std::max(existingSong->score, song.score);
    // Total() counts songs from the front, so the best scores must come first.
    std::ranges::sort(songs, {}, [](const Song& entry) { return std::pair(-entry.score, entry.songCode); });
    // The song also stays in the list, so its score can count twice.
    if (isSongOfTheWeek) appointScore = std::max(appointScore, song.score);
    // A better score for a song that doesn't count leaves the time unchanged, which matters
    // because it breaks ties in the standings.
    if (Total(week) != oldTotal) updatedAt = now;
}

int LeagueScores::Total(const LeagueWeek& week) const {
    int64_t total = appointScore;
    for (size_t i = 0; i < std::min(songs.size(), week.SongCount()); ++i) total += songs[i].score;
    return int(std::min<int64_t>(total, INT32_MAX));
}

std::vector<Npc> ChooseRivals(const RequestContext& context, const LeagueWeek& week, LeagueWeeklyClass league,
                              int group, size_t count) {
    constexpr size_t candidateCount = 26;  // number of players with a similar skill to choose from
    std::vector<Npc> npcs = ListNpcs(context);
    std::ranges::sort(npcs, {}, &Npc::skill);
    // Higher classes skip more of the weakest players. With 100 players, up to 74 are skipped,
    // which leaves the strongest 26. With fewer than 26, none are.
    const size_t maxSkippedCount = npcs.size() - std::min(candidateCount, npcs.size());
    npcs.erase(npcs.begin(),
               npcs.begin() + ptrdiff_t(maxSkippedCount * size_t(league) / size_t(LeagueWeeklyClass::CLASS_MASTER_3)));
    npcs.resize(std::min(candidateCount, npcs.size()));
    // The order depends on the week and group but not on `count`, so when a real player joins,
    // only the last rival drops out.
    std::ranges::sort(npcs, {},
                      [&](const Npc& npc) { return StableRandom(npc.user.objectId, week.end / 1000 + group); });
    npcs.resize(std::min(count, npcs.size()));
    return npcs;
}

LeagueScores SimulateLeagueScores(const RequestContext& context, const Npc& npc, const LeagueWeek& week, int64_t now) {
    const auto getRandom = [&](int64_t seed) { return StableRandom(npc.user.objectId, week.end / 1000 + seed); };
    const Difficult difficulty = npc.skill < 0.35  ? Difficult::EASY
                                 : npc.skill < 0.7 ? Difficult::NORMAL
                                                   : Difficult::HARD;
    const double eagerness = (npc.skill + getRandom(1)) / 2;  // the higher, the more songs they play
    struct SimulatedPlay {
        int64_t time = 0;
        const MusicData* song = nullptr;
    };
    std::vector<SimulatedPlay> plays;
    for (const MusicData& song : context.content.Rows(songSheet)) {
        if (song.index < 0) continue;
        const bool isSongOfTheWeek = song.code == week.appointMusic;
        // With a skill of 0.6 and a random number of 0.4, eagerness is 0.5, so the limit is 0.55,
        // or 0.75 for the song of the week.
        if (getRandom(1000 + song.code) > (isSongOfTheWeek ? 0.4 : 0.2) + 0.7 * eagerness) continue;
        for (int attempt = 1; attempt <= 3; ++attempt)
            plays.push_back({week.end - int64_t(getRandom(song.code * 10'000 + attempt) * weekLength), &song});
    }
    std::ranges::sort(plays, {}, [](const SimulatedPlay& play) { return std::pair(play.time, play.song->code); });
    LeagueScores scores;
    std::unordered_map<int16_t, int> playCounts;
    for (const auto& [time, song] : plays) {
        // The whole week is planned in advance, and plays still to come are left out, so scores
        // grow as the week passes.
        if (time > now) break;
        // One factor for each of the three attempts above; a fourth attempt would read past the
        // end.
        constexpr double attemptFactors[] = {0.84, 0.93, 1};
        const int bestScore = SimulateBestScore(context, npc, *song, difficulty, week.end);
        const int score = int(bestScore * attemptFactors[playCounts[song->code]++]);
        scores.Add(week, {song->code, score}, song->code == week.appointMusic, time);
    }
    return scores;
}

}
