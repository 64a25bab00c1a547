#pragma once
#include "neighbours.h"

// What a week of the league is made of: its songs, and the neighbours who sing along. All of it follows from the week
// alone, which is known by the time at which it ends (EndOfWeek).
namespace velmorine::server {

constexpr int64_t weekLength = 7 * 24 * 60 * 60 * 1000LL;

struct LeagueWeek {
    int64_t end = 0;
    int16_t appointMusic = -1, appointTheme = -1;  // the song of the week, and the theme that it asks for; -1: none
    bool isEvent = false;                          // one song more counts
    size_t SongCount() const { return isEvent ? 6 : 5; }
};
LeagueWeek WeekOf(const Visit& visit, int64_t end);

// What somebody has reached in a week: the best score with each song, and with the song of the week.
struct LeagueScores {
    struct Song {
        int16_t music = -1;
        int32_t score = 0;
        static void Fields(auto& f) { f("music", &Song::music), f("score", &Song::score); }
    };
    std::vector<Song> songs;
    int32_t appointScore = 0;
    int64_t updatedAt = 0;
    static void Fields(auto& f) {
        using T = LeagueScores;
        f("songs", &T::songs), f("appointScore", &T::appointScore), f("updatedAt", &T::updatedAt);
    }
    void Add(const LeagueWeek& week, Song song, bool isAppointed, int64_t now);
    int Total(const LeagueWeek& week) const;  // of the best songs
};

// Neighbours who sing about as well as the class does. Another `group` meets others.
std::vector<Neighbour> Rivals(const Visit& visit, const LeagueWeek& week, LeagueWeeklyClass league, int group,
                              size_t count);
// They play now and then, and get better at it.
LeagueScores ScoresOf(const Visit& visit, const Neighbour& who, const LeagueWeek& week, int64_t now);

}
