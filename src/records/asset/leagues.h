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
        using Self = LeagueWeeklyInfoData;
        IAsset::VisitFields(visit);
        visit("degrade", &Self::degrade), visit("promote", &Self::promote), visit("className", &Self::className);
        visit("classColor", &Self::classColor), visit("npcCardMingrade", &Self::npcCardMingrade);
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
        using Self = LeagueWeeklyRewardData;
        IAsset::VisitFields(visit);
        visit("leagueClass", &Self::leagueClass), visit("grade", &Self::grade), visit("item", &Self::item);
        visit("icon1", &Self::icon1), visit("icon2", &Self::icon2), visit("icon3", &Self::icon3);
        visit("rewardCount1", &Self::rewardCount1), visit("rewardCount2", &Self::rewardCount2);
        visit("rewardCount3", &Self::rewardCount3), visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};

// League rewards for event weeks.
struct EventLeagueWeeklyRewardData : LeagueWeeklyRewardData {};

// A computer-controlled player. These players fill up leagues and rankings.
struct NpcData : IAsset {
    TextId nickname = 0;
    int16_t profile = 0, nation = 0;
    static void VisitFields(auto& visit) {
        using Self = NpcData;
        IAsset::VisitFields(visit);
        visit("nickname", &Self::nickname), visit("profile", &Self::profile), visit("nation", &Self::nation);
    }
};

}
