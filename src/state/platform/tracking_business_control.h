#pragma once
#include "records/entity/rewards.h"

namespace velmorine {

// Sends analytics about what players earn and own.
class TrackingBusinessControl {
public:
    static void SendProvideList(const std::vector<RecentProvide>& provides, const std::string& parameter1,
                                const std::string& parameter2, const std::string& valueName);
    static void SendBuyInvenExpand(const std::string& reason, int maxCount);  // `maxCount`: the new capacity
    static void SendLeague(LeagueWeeklyClass leagueClass);
    static void UpdateProperty();  // reports the player's balances, cards and league class, at most once a day
};

}
