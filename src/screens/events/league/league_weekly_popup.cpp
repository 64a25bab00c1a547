/*
 * Hands the parts of `Param` to the sub-views when the popup starts. The list handler is optional
 * and is checked first, because calling an empty `std::function` throws.
 */
#include "screens/events/league/league_weekly_popup.h"

namespace velmorine {

void LeagueWeeklyPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    musicInfoView->Refresh(param.leagueMusicInfoViewParam);
    leagueInfoView->Refresh(param.leagueInfoViewParam);
    leagueInfoView->TopRanking().SetItem(param.topRankingCellViewParam, [this] { DoEvent(EVENT::TheFirst); });
    myInfoView->Refresh(param.myInfoViewParam);
    if (param.rankingListViewRefreshHandler) param.rankingListViewRefreshHandler(*leagueInfoView);
}

}
