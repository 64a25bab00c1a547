#pragma once
#include "records/asset/row.h"

namespace velmorine {

// A class of the weekly league.
struct LeagueWeeklyInfoData : IAsset {
    int16_t degrade = 0;  // number of bottom ranks that are demoted; 0 in the lowest class
    int16_t promote = 0;  // number of top ranks that are promoted; 0 in the highest class
    TextId className = 0;
    std::string classColor;  // RRGGBBAA
    int16_t npcCardMingrade = 0;
    static void Fields(auto& f) {
        using T = LeagueWeeklyInfoData;
        IAsset::Fields(f);
        f("degrade", &T::degrade), f("promote", &T::promote), f("className", &T::className);
        f("classColor", &T::classColor), f("npcCardMingrade", &T::npcCardMingrade);
    }
};

// The reward for one rank in a league class. `grade` is the rank, from 0.
struct LeagueWeeklyRewardData : IAsset, ITiming {
    int16_t leagueClass = 0;
    int32_t grade = 0;
    RewardList item;
    IconCode icon1 = 0, icon2 = 0, icon3 = 0;
    int32_t rewardCount1 = 0, rewardCount2 = 0, rewardCount3 = 0;
    static void Fields(auto& f) {
        using T = LeagueWeeklyRewardData;
        IAsset::Fields(f);
        f("leagueClass", &T::leagueClass), f("grade", &T::grade), f("item", &T::item), f("icon1", &T::icon1);
        f("icon2", &T::icon2), f("icon3", &T::icon3), f("rewardCount1", &T::rewardCount1);
        f("rewardCount2", &T::rewardCount2), f("rewardCount3", &T::rewardCount3), f("startAt", &T::timeStartAt);
        f("endAt", &T::timeEndAt);
    }
};

// The same for weeks with an event.
struct EventLeagueWeeklyRewardData : LeagueWeeklyRewardData {};

// A computer-controlled player, who fills leagues and rankings.
struct NpcData : IAsset {
    TextId nickname = 0;
    int16_t profile = 0, nation = 0;
    static void Fields(auto& f) {
        using T = NpcData;
        IAsset::Fields(f);
        f("nickname", &T::nickname), f("profile", &T::profile), f("nation", &T::nation);
    }
};

}
