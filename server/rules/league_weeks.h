#pragma once
#include "npcs.h"

// The songs of a league week, and its computer-controlled players. They aren't stored, but calculated from the time at
// which the week ends (EndOfWeek).
namespace velmorine::server {

constexpr int64_t weekLength = 7 * 24 * 60 * 60 * 1000LL;

struct LeagueWeek {
    int64_t end = 0;
    int16_t appointMusic = -1, appointTheme = -1;  // song of the week, and the theme it requires; -1 if none
    bool isEvent = false;                          // whether an additional song counts
    size_t SongCount() const { return isEvent ? 6 : 5; }
};
LeagueWeek GetLeagueWeek(const RequestContext& context, int64_t end);

// A player's results in a week: the best score in each song, and the best one that counts for the song of the week.
struct LeagueScores {
    struct Song {
        int16_t music = -1;
        int32_t score = 0;
        static void VisitFields(auto& visit) { visit("music", &Song::music), visit("score", &Song::score); }
    };
    std::vector<Song> songs;
    int32_t appointScore = 0;
    int64_t updatedAt = 0;
    static void VisitFields(auto& visit) {
        using T = LeagueScores;
        visit("songs", &T::songs), visit("appointScore", &T::appointScore), visit("updatedAt", &T::updatedAt);
    }
    void Add(const LeagueWeek& week, Song song, bool isSongOfTheWeek, int64_t now);
    int Total(const LeagueWeek& week) const;  // sum of the scores in the best songs and the song of the week
};

// Chooses computer-controlled players whose skill suits the league class. The selection varies by week and `group`.
std::vector<Npc> ChooseRivals(const RequestContext& context, const LeagueWeek& week, LeagueWeeklyClass league,
                              int group, size_t count);
// Simulates the scores that a computer-controlled player has reached by `now`, playing at random times and improving.
LeagueScores SimulateLeagueScores(const RequestContext& context, const Npc& npc, const LeagueWeek& week, int64_t now);

}
