#include "state/platform/tracking_business_control.h"

// What of the platform is still to be built. Until then nobody listens.

namespace velmorine {

void TrackingBusinessControl::SendProvideList(const std::vector<RecentProvide>&, const std::string&, const std::string&,
                                              const std::string&) {}
void TrackingBusinessControl::SendBuyInvenExpand(const std::string&, int) {}
void TrackingBusinessControl::SendLeague(LeagueWeeklyClass) {}
void TrackingBusinessControl::UpdateProperty() {}

}
