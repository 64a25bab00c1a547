#pragma once
#include "records/entity/rankings.h"
#include "records/entity/rewards.h"

namespace velmorine {

// A row in the ranking of the weekly league, with the best scores for up to six songs and for the song of the week.
struct LeagueWeeklyRanking : UserEntity, IUpdatedAt {
    LeagueWeeklyRanking() = default;
    explicit LeagueWeeklyRanking(int32_t rank) : rank(rank) {}

    int32_t rank = 0;
    int16_t music1Id = 0;  // -1 if none
    int32_t score1 = 0;
    int16_t music2Id = 0;
    int32_t score2 = 0;
    int16_t music3Id = 0;
    int32_t score3 = 0;
    int16_t music4Id = 0;
    int32_t score4 = 0;
    int16_t music5Id = 0;
    int32_t score5 = 0;
    int16_t music6Id = 0;
    int32_t score6 = 0;
    int16_t appointMusic = 0;  // -1 if none
    int32_t appointScore = 0;
    int16_t appointTheme = 0;  // theme that the cards must have; -1 if any
    static void Fields(auto& f) {
        using T = LeagueWeeklyRanking;
        UserEntity::Fields(f);
        f("updatedAt", &T::updatedAt), f("rank", &T::rank), f("music1ID", &T::music1Id), f("score1", &T::score1);
        f("music2ID", &T::music2Id), f("score2", &T::score2), f("music3ID", &T::music3Id), f("score3", &T::score3);
        f("music4ID", &T::music4Id), f("score4", &T::score4), f("music5ID", &T::music5Id), f("score5", &T::score5);
        f("music6ID", &T::music6Id), f("score6", &T::score6), f("appointMusic", &T::appointMusic);
        f("appointScore", &T::appointScore), f("appointTheme", &T::appointTheme);
    }
};

struct LeagueWeekly {
    LeagueWeeklyClass leagueClass{};
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<LeagueWeeklyRanking> ranking;
    static void Fields(auto& f) {
        using T = LeagueWeekly;
        f("leagueClass", &T::leagueClass), f("endAt", &T::endAt), f("isEvent", &T::isEvent);
        f("ranking", &T::ranking);
    }
};

// The result of a week in the league.
struct LeagueWeeklyReward {
    struct Ranking : UserEntity, IUpdatedAt {
        int32_t totalScore = 0;
        static void Fields(auto& f) {
            UserEntity::Fields(f), f("updatedAt", &Ranking::updatedAt), f("totalScore", &Ranking::totalScore);
        }
    };

    LeagueWeeklyClass leagueClass{}, updateClass{};  // class in that week, and in the new week
    bool isEvent = false;
    std::vector<RecentProvide> reward;
    std::vector<Ranking> ranking;
    static void Fields(auto& f) {
        using T = LeagueWeeklyReward;
        f("leagueClass", &T::leagueClass), f("updateClass", &T::updateClass), f("isEvent", &T::isEvent);
        f("reward", &T::reward), f("rankInfo", &T::ranking);
    }
};

}
