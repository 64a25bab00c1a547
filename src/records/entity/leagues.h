#pragma once
#include "records/entity/rankings.h"
#include "records/entity/rewards.h"

namespace velmorine {

// A row of the weekly league ranking, with the player's best scores for up to six songs and the song of the week.
struct LeagueWeeklyRanking : UserEntity, IUpdatedAt {
    LeagueWeeklyRanking() = default;
    explicit LeagueWeeklyRanking(int32_t rank) : rank(rank) {}

    int32_t rank = 0;
    int16_t music1Id = 0;  // code of the song with the first score; -1 if there is none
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
    int16_t appointMusic = 0;  // code of the song of the week; -1 if there is none
    int32_t appointScore = 0;
    int16_t appointTheme = 0;  // theme that a card in the unit must have; -1 for any theme
    static void Fields(auto& field) {
        using T = LeagueWeeklyRanking;
        UserEntity::Fields(field);
        field("updatedAt", &T::updatedAt), field("rank", &T::rank), field("music1ID", &T::music1Id);
        field("score1", &T::score1), field("music2ID", &T::music2Id), field("score2", &T::score2);
        field("music3ID", &T::music3Id), field("score3", &T::score3), field("music4ID", &T::music4Id);
        field("score4", &T::score4), field("music5ID", &T::music5Id), field("score5", &T::score5);
        field("music6ID", &T::music6Id), field("score6", &T::score6), field("appointMusic", &T::appointMusic);
        field("appointScore", &T::appointScore), field("appointTheme", &T::appointTheme);
    }
};

struct LeagueWeekly {
    LeagueWeeklyClass leagueClass{};
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<LeagueWeeklyRanking> ranking;
    static void Fields(auto& field) {
        using T = LeagueWeekly;
        field("leagueClass", &T::leagueClass), field("endAt", &T::endAt), field("isEvent", &T::isEvent);
        field("ranking", &T::ranking);
    }
};

// The player's result for one week in the league.
struct LeagueWeeklyReward {
    struct Ranking : UserEntity, IUpdatedAt {
        int32_t totalScore = 0;
        static void Fields(auto& field) {
            UserEntity::Fields(field);
            field("updatedAt", &Ranking::updatedAt), field("totalScore", &Ranking::totalScore);
        }
    };

    LeagueWeeklyClass leagueClass{}, updateClass{};  // class in that week, and in the following one
    bool isEvent = false;
    std::vector<RecentProvide> reward;
    std::vector<Ranking> ranking;
    static void Fields(auto& field) {
        using T = LeagueWeeklyReward;
        field("leagueClass", &T::leagueClass), field("updateClass", &T::updateClass), field("isEvent", &T::isEvent);
        field("reward", &T::reward), field("rankInfo", &T::ranking);
    }
};

}
