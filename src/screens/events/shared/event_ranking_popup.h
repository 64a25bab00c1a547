#pragma once
#include "host/canvas/toggle.h"
#include "screens/events/shared/ranking_list_view.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// Base class for event ranking popups. Shows either the top players or those ranked close to the signed-in player.
class EventRankingPopup : public Popup {
public:
    static constexpr int textId = 7060;
    // `User` carries the index of the clicked player. `RefreshInfo` means that another ranking was selected.
    enum class EVENT { Home, User, Help, RewardInfo, RefreshInfo };
    struct Param : Popup::Param {
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `endTime`
        DateTime endTime;
    };
    void Update() override;

    static void VisitFields(auto& visit) {
        using Self = EventRankingPopup;
        Popup::VisitFields(visit), visit("topRanking", &Self::topRanking),
            visit("rankingListView", &Self::rankingListView);
        visit("remainingTime", &Self::remainingTime), visit("rank", &Self::rank), visit("top", &Self::topListToggle);
        visit("near", &Self::nearListToggle), visit("OnRewardInfo", &Self::RaiseEvent<EVENT::RewardInfo>);
    }

protected:
    using LeaderboardGetter = std::function<const Leaderboard*()>;  // returns null until the ranking has been loaded
    void OnPopupDidStart() override;
    // `myRank` is below 1 if the player is unranked.
    void ShowLeaderboard(bool isTopList, int myRank, const LeaderboardGetter& getLeaderboard);
    template <class Control> void ChangeTopRank(host::Toggle& toggle) {
        if (!toggle.isOn()) return;
        PlaySound(PopupSoundType::Select);
        const bool isTopList = &toggle == topListToggle;
        if (isTopList == Control::IsTopListSelected()) return;
        Control::SetTopListSelected(isTopList);
        DoEvent(EVENT::RefreshInfo);
    }
    template <EVENT event> void RaiseEvent() { DoEvent(event); }

private:
    Ref<RankingView> topRanking;
    Ref<LeagueWeeklyRankingListView> rankingListView;
    Ref<host::Text> remainingTime, rank;
    Ref<host::Toggle> topListToggle, nearListToggle;
};

}
