#pragma once

namespace velmorine {

struct LeagueWeeklyTunables {
    static inline int RefreshTime = 10;  // minimum seconds between requests for the league
};

}
