#pragma once
#include "host/canvas/toggle.h"
#include "screens/events/shared/ranking_list_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The places of the marathon: those who lead, or those around the player.
class MarathonEventRankingPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Marathon_Event_Ranking";
    enum class EVENT { User, RewardInfo, RefreshInfo };  // User: with the position; RefreshInfo: the list was changed
    struct Param : Popup::Param {
        DateTime endTime;
    };
    void ShowList(bool rankTop);  // with its toggle
    void Update() override;

    static void Fields(auto& f) {
        using T = MarathonEventRankingPopup;
        Popup::Fields(f), f("topRanking", &T::topRanking), f("rankingListView", &T::rankingListView);
        f("remainingTime", &T::remainingTime), f("rank", &T::rank), f("totalPoint", &T::totalPoint);
        f("top", &T::top), f("near", &T::near), f("ChangeTopRank", &T::ChangeTopRank);
        f("OnRewardInfo", &T::OnRewardInfo);
    }

private:
    void OnPopupDidStart() override;
    void ChangeTopRank(host::Toggle& toggle);
    void OnRewardInfo() { DoEvent(EVENT::RewardInfo); }

    Ref<RankingView> topRanking;
    Ref<LeagueWeeklyRankingListView> rankingListView;
    Ref<host::Text> remainingTime, rank, totalPoint;
    Ref<host::Toggle> top, near;
};

}
