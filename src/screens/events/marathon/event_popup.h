/*
 * Declares the marathon event page as a popup that displays state and reports button presses. It
 * makes no decisions about navigation: each press becomes an EVENT value, and the handler bound to
 * that value does the rest. The data that is fixed while the page is open comes in through Param.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// The main page of the marathon event, with the player's progress and links to the other pages.
class MarathonEventPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Marathon_Event";
    enum class EVENT { Detail, Ranking, PointReward, Exchange, Live };
    // Must be complete before the popup opens, since the start callback copies rank and images
    // into the widgets only once.
    struct Param : Popup::Param {
        int rank = 0;                                                    // 0 if the player isn't ranked
        // Called from Update() while the live button is on, so it must not be empty.
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `endTime`
        DateTime endTime;
        WWWFile::DownloadPath backgroundPath, ticketIconPath;
    };
    // Also swaps the countdown for the "not available" notice, so the button and the text beside
    // it can't disagree.
    void SetLiveButtonAvailable(bool isAvailable);
    void SetPointRewardNewMark(bool isActive) { pointRewardMark->SetActive(isActive); }

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = MarathonEventPopup;
        Popup::VisitFields(visit), visit("background", &Self::background), visit("ticketIcon", &Self::ticketIcon),
            visit("rank", &Self::rank);
        visit("totalPoint", &Self::totalPoint), visit("ticketCount", &Self::ticketCount);
        visit("btnLive", &Self::btnLive), visit("liveNotAvailable", &Self::liveNotAvailable);
        // The countdown group is registered as "remaining", which differs from the member's name.
        visit("pointRewardMark", &Self::pointRewardMark), visit("remaining", &Self::remainingTimeGroup);
        visit("remainingTime", &Self::remainingTime), visit("OnDetail", &Self::RaiseEvent<EVENT::Detail>);
        visit("OnRanking", &Self::RaiseEvent<EVENT::Ranking>);
        visit("OnPointReward", &Self::RaiseEvent<EVENT::PointReward>);
        visit("OnExchange", &Self::RaiseEvent<EVENT::Exchange>), visit("OnLive", &Self::RaiseEvent<EVENT::Live>);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    // A template, so that each button gets its own function without parameters that can be visited
    // by name.
    template <EVENT event> void RaiseEvent() { DoEvent(event); }

    Ref<host::RawImage> background, ticketIcon;
    Ref<host::Text> rank, totalPoint, ticketCount, remainingTime;
    Ref<host::Button> btnLive;
    Ref<host::SceneObject> liveNotAvailable, pointRewardMark, remainingTimeGroup;
};

}
