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
    struct Param : Popup::Param {
        int rank = 0;                                                    // 0 if the player isn't ranked
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `endTime`
        DateTime endTime;
        WWWFile::DownloadPath backgroundPath, ticketIconPath;
    };
    void SetLiveButtonAvailable(bool isAvailable);
    void SetPointRewardNewMark(bool isActive) { pointRewardMark->SetActive(isActive); }

    void Update() override;
    static void VisitFields(auto& visit) {
        using T = MarathonEventPopup;
        Popup::VisitFields(visit), visit("background", &T::background), visit("ticketIcon", &T::ticketIcon),
            visit("rank", &T::rank);
        visit("totalPoint", &T::totalPoint), visit("ticketCount", &T::ticketCount), visit("btnLive", &T::btnLive);
        visit("liveNotAvailable", &T::liveNotAvailable), visit("pointRewardMark", &T::pointRewardMark);
        visit("remaining", &T::remaining), visit("remainingTime", &T::remainingTime);
        visit("OnDetail", &T::RaiseEvent<EVENT::Detail>), visit("OnRanking", &T::RaiseEvent<EVENT::Ranking>);
        visit("OnPointReward", &T::RaiseEvent<EVENT::PointReward>),
            visit("OnExchange", &T::RaiseEvent<EVENT::Exchange>);
        visit("OnLive", &T::RaiseEvent<EVENT::Live>);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    template <EVENT event> void RaiseEvent() { DoEvent(event); }

    Ref<host::RawImage> background, ticketIcon;
    Ref<host::Text> rank, totalPoint, ticketCount, remainingTime;
    Ref<host::Button> btnLive;
    Ref<host::SceneObject> liveNotAvailable, pointRewardMark, remaining;
};

}
