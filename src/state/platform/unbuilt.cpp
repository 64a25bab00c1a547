/*
 * Gives the platform functions bodies that do nothing or answer at once. Ads count as disabled for
 * every type, the offerwall call has no effect, and the tracking functions drop their arguments.
 */
#include "state/platform/ad_control.h"
#include "state/platform/tracking_business_control.h"
#include "wire/response_code.h"

// What of the platform is still to be built. Until then nobody advertises, and nobody listens.

namespace velmorine {

// Answers OK without asking anyone, so a caller that waits for it continues immediately.
Answer<int> ADControl::GetAdminInfo() { return AtOnce(int(ResponseCode::OK)); }
bool ADControl::IsADEnable(ADType) { return false; }
void ADControl::ShowOfferwall() {}
Answer<bool> ADControl::ShowAnnouncement() { return AtOnce(false); }
void TapJoyLoginBonusControl::ShowPlacement() {}

void TrackingBusinessControl::SendProvideList(const std::vector<RecentProvide>&, const std::string&, const std::string&,
                                              const std::string&) {}
void TrackingBusinessControl::SendBuyInvenExpand(const std::string&, int) {}
void TrackingBusinessControl::SendLeague(LeagueWeeklyClass) {}
void TrackingBusinessControl::UpdateProperty() {}

}
