#pragma once
#include "records/asset/row.h"

namespace velmorine {

// A class of the weekly league, such as Bronze 1.
struct LeagueWeeklyInfoData : IAsset {
    // Number of bottom ranks that are demoted each week; 0 in the lowest class. In all other classes, players without
    // points are demoted, too.
    int16_t degrade = 0;
    int16_t promote = 0;  // number of top ranks that are promoted each week; 0 in the highest class
    TextId className = 0;
    std::string classColor;  // RRGGBBAA
    int16_t npcCardMingrade = 0;
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyInfoData;
        IAsset::VisitFields(visit);
        visit("degrade", &T::degrade), visit("promote", &T::promote), visit("className", &T::className);
        visit("classColor", &T::classColor), visit("npcCardMingrade", &T::npcCardMingrade);
    }
};

// The rewards for a range of ranks in a league class. The range starts at `grade`, which counts from 0, and ends before
// the `grade` of the next row.
struct LeagueWeeklyRewardData : IAsset, ITiming {
    int16_t leagueClass = 0;
    int32_t grade = 0;
    RewardList item;
    IconCode icon1 = 0, icon2 = 0, icon3 = 0;
    int32_t rewardCount1 = 0, rewardCount2 = 0, rewardCount3 = 0;
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyRewardData;
        IAsset::VisitFields(visit);
        visit("leagueClass", &T::leagueClass), visit("grade", &T::grade), visit("item", &T::item);
        visit("icon1", &T::icon1), visit("icon2", &T::icon2), visit("icon3", &T::icon3);
        visit("rewardCount1", &T::rewardCount1), visit("rewardCount2", &T::rewardCount2);
        visit("rewardCount3", &T::rewardCount3), visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

// League rewards for event weeks.
struct EventLeagueWeeklyRewardData : LeagueWeeklyRewardData {};

// A computer-controlled player. These players fill up leagues and rankings.
struct NpcData : IAsset {
    TextId nickname = 0;
    int16_t profile = 0, nation = 0;
    static void VisitFields(auto& visit) {
        using T = NpcData;
        IAsset::VisitFields(visit);
        visit("nickname", &T::nickname), visit("profile", &T::profile), visit("nation", &T::nation);
    }
};

}
