/*
 * Registers the ranking list, league badge and reward table classes used by event screens, each
 * under its class name as a string.
 */
#include "screens/events/league/register.h"

#include "host/layout/layout.h"
#include "screens/events/shared/ranking_list_view.h"
#include "screens/events/shared/reversal_popup.h"
#include "screens/events/shared/reward_info_popup.h"

namespace velmorine {

void RegisterEventViews() {
    using host::Register;
    Register<LeagueWeeklyRankingListView>("LeagueWeeklyRankingListView");
    Register<LeagueView>("LeagueView"), Register<RewardInfoItems>("RewardInfoItems");
    Register<RewardInfoRow>("RewardInfoRow"), Register<RewardInfoPopup>("RewardInfoPopup");
}

}
