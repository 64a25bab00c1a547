#pragma once
#include "npcs.h"

// The league's song of the week, and the scores of computer-controlled players. They aren't stored, but recalculated
// when needed. Each week is identified by its end (EndOfWeek).
namespace velmorine::server {

constexpr int64_t weekLength = 7 * 24 * 60 * 60 * 1000LL;

struct LeagueWeek {
    int64_t end = 0;
    int16_t appointMusic = -1, appointTheme = -1;  // song of the week and the card theme it requires; -1 if none
    bool isEvent = false;                          // in event weeks, the best six songs count instead of five
    size_t SongCount() const { return isEvent ? 6 : 5; }
};
LeagueWeek GetLeagueWeek(const RequestContext& context, int64_t end);

// A player's results in a league week: their best score in each song, and a bonus score for the song of the week
// (`appointScore`).
struct LeagueScores {
    struct Song {
        int16_t songCode = -1;
        int32_t score = 0;
        static void VisitFields(auto& visit) { visit("music", &Song::songCode), visit("score", &Song::score); }
    };
    std::vector<Song> songs;
    int32_t appointScore = 0;
    int64_t updatedAt = 0;
    static void VisitFields(auto& visit) {
        using Self = LeagueScores;
        visit("songs", &Self::songs), visit("appointScore", &Self::appointScore), visit("updatedAt", &Self::updatedAt);
    }
    void Add(const LeagueWeek& week, Song song, bool isSongOfTheWeek, int64_t now);
    int Total(const LeagueWeek& week) const;  // sum of the best five or six songs and the bonus score
};

// Chooses computer-controlled players whose skill suits the league class. The selection varies by week and `group`.
std::vector<Npc> ChooseRivals(const RequestContext& context, const LeagueWeek& week, LeagueWeeklyClass league,
                              int group, size_t count);
// Simulates a computer-controlled player's scores up to `now`. The player plays songs at random times and improves with
// each attempt.
LeagueScores SimulateLeagueScores(const RequestContext& context, const Npc& npc, const LeagueWeek& week, int64_t now);

}
