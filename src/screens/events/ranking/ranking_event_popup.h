#pragma once
#include "host/canvas/toggle.h"
#include "records/enums.h"
#include "screens/events/shared/ranking_list_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The ranking event at one difficulty: those who lead, or those around the player.
class RankingEventPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Ranking_Event";
    enum class EVENT {
        Home,
        User,
        Help,
        RewardInfo,
        RefreshInfo
    };  // User: with the position; RefreshInfo: the
        // player wants another list
    struct Param : Popup::Param {
        DateTime endTime;
    };
    void ShowList();  // the one that was chosen last
    void GoBack();    // to the one that is still on view
    void Update() override;

    static void Fields(auto& f) {
        using T = RankingEventPopup;
        Popup::Fields(f), f("topRanking", &T::topRanking), f("rankingListView", &T::rankingListView);
        f("remainingTime", &T::remainingTime), f("rank", &T::rank), f("totalScore", &T::totalScore);
        f("difficulties", &T::difficulties), f("top", &T::top), f("near", &T::near);
        f("ChangeDifficult", &T::ChangeDifficult), f("ChangeTopRank", &T::ChangeTopRank);
        f("OnHome", &T::Tell<EVENT::Home>), f("OnHelp", &T::Tell<EVENT::Help>);
        f("OnRewardInfo", &T::Tell<EVENT::RewardInfo>);
    }

private:
    void OnPopupDidStart() override;
    void ChangeDifficult(host::Toggle& toggle);
    void ChangeTopRank(host::Toggle& toggle);
    template <EVENT event> void Tell() { DoEvent(event); }

    Difficult shownDifficult_{};
    bool isTopShown_ = true;
    Ref<RankingView> topRanking;
    Ref<LeagueWeeklyRankingListView> rankingListView;
    Ref<host::Text> remainingTime, rank, totalScore;
    std::vector<Ref<host::Toggle>> difficulties;
    Ref<host::Toggle> top, near;
};

}
