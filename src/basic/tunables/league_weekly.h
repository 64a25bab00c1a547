#pragma once

namespace velmorine {

struct LeagueWeeklyTunables {
    static inline int RefreshTime = 10;  // seconds after which the league's data is outdated
};

}
