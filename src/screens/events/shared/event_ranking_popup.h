#pragma once
#include "host/canvas/toggle.h"
#include "screens/events/shared/ranking_list_view.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// The places of an event: those who lead, or those around the player. Each event that has them derives its own.
class EventRankingPopup : public Popup {
public:
    // User: with the position. RefreshInfo: the player wants another list.
    enum class EVENT { Home, User, Help, RewardInfo, RefreshInfo };
    struct Param : Popup::Param {
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // the clock of the countdown
        DateTime endTime;
    };
    void Update() override;

    static void Fields(auto& f) {
        using T = EventRankingPopup;
        Popup::Fields(f), f("topRanking", &T::topRanking), f("rankingListView", &T::rankingListView);
        f("remainingTime", &T::remainingTime), f("rank", &T::rank), f("top", &T::top), f("near", &T::near);
        f("OnRewardInfo", &T::Tell<EVENT::RewardInfo>);
    }

protected:
    using Places = std::function<const RankingPlaces*()>;  // null until the server has told
    void OnPopupDidStart() override;
    void ShowPlaces(bool rankTop, int place, const Places& places);  // place: the player's in the event; 0: none
    template <class Control> void ChangeTopRank(host::Toggle& toggle) {
        if (!toggle.on()) return;
        PlaySound(PopupSoundType::Select);
        const bool rankTop = &toggle == top;
        if (rankTop == Control::IsTopChosen()) return;
        Control::Choose(rankTop);
        DoEvent(EVENT::RefreshInfo);
    }
    template <EVENT event> void Tell() { DoEvent(event); }

private:
    Ref<RankingView> topRanking;
    Ref<LeagueWeeklyRankingListView> rankingListView;
    Ref<host::Text> remainingTime, rank;
    Ref<host::Toggle> top, near;
};

}
