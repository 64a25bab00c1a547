#pragma once

namespace velmorine {

struct LeagueWeeklyTunables {
    static inline int RefreshTime = 10;  // seconds
};

}
