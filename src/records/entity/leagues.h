#pragma once
#include "records/entity/rankings.h"
#include "records/entity/rewards.h"

namespace velmorine {

// A player's row in the weekly league ranking, with the best scores in up to six songs and in the song of the week.
struct LeagueWeeklyRanking : UserEntity, IUpdatedAt {
    LeagueWeeklyRanking() = default;
    explicit LeagueWeeklyRanking(int32_t rank) : rank(rank) {}

    int32_t rank = 0;
    int16_t music1Id = 0;  // code of the song in which `score1` was reached; -1 if there is none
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
    int16_t appointTheme = 0;  // `appointScore` requires a card with this theme in the unit; -1 for any theme
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyRanking;
        UserEntity::VisitFields(visit);
        visit("updatedAt", &Self::updatedAt), visit("rank", &Self::rank), visit("music1ID", &Self::music1Id);
        visit("score1", &Self::score1), visit("music2ID", &Self::music2Id), visit("score2", &Self::score2);
        visit("music3ID", &Self::music3Id), visit("score3", &Self::score3), visit("music4ID", &Self::music4Id);
        visit("score4", &Self::score4), visit("music5ID", &Self::music5Id), visit("score5", &Self::score5);
        visit("music6ID", &Self::music6Id), visit("score6", &Self::score6), visit("appointMusic", &Self::appointMusic);
        visit("appointScore", &Self::appointScore), visit("appointTheme", &Self::appointTheme);
    }
};

struct LeagueWeekly {
    LeagueWeeklyClass leagueClass{};
    UnixMs endAt = 0;
    bool isEvent = false;
    std::vector<LeagueWeeklyRanking> ranking;
    static void VisitFields(auto& visit) {
        using Self = LeagueWeekly;
        visit("leagueClass", &Self::leagueClass), visit("endAt", &Self::endAt), visit("isEvent", &Self::isEvent);
        visit("ranking", &Self::ranking);
    }
};

// A player's result for one week in the league, with their rewards.
struct LeagueWeeklyReward {
    struct Ranking : UserEntity, IUpdatedAt {
        int32_t totalScore = 0;
        static void VisitFields(auto& visit) {
            UserEntity::VisitFields(visit);
            visit("updatedAt", &Ranking::updatedAt), visit("totalScore", &Ranking::totalScore);
        }
    };

    LeagueWeeklyClass leagueClass{}, updateClass{};  // the player's class during that week and after it
    bool isEvent = false;
    std::vector<RecentProvide> reward;
    std::vector<Ranking> ranking;
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyReward;
        visit("leagueClass", &Self::leagueClass), visit("updateClass", &Self::updateClass);
        visit("isEvent", &Self::isEvent), visit("reward", &Self::reward), visit("rankInfo", &Self::ranking);
    }
};

}
