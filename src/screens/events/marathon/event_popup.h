#pragma once
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "shell/popup/popup.h"
#include "shell/time_control.h"

namespace velmorine {

// The main page of the marathon event: the player's progress, and links to the event's other pages.
class MarathonEventPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Marathon_Event";
    enum class EVENT { Detail, Ranking, PointReward, Exchange, Live };
    struct Param : Popup::Param {
        int rank = 0;                                                    // 0 if the player isn't ranked yet
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown
        DateTime endTime;
        WWWFile::DownloadPath backgroundPath, ticketIconPath;
    };
    void SetLiveButtonAvailable(bool available);
    void SetPointRewardNewMark(bool isActive) { pointRewardMark->SetActive(isActive); }

    void Update() override;
    static void Fields(auto& f) {
        using T = MarathonEventPopup;
        Popup::Fields(f), f("background", &T::background), f("ticketIcon", &T::ticketIcon), f("rank", &T::rank);
        f("totalPoint", &T::totalPoint), f("ticketCount", &T::ticketCount), f("btnLive", &T::btnLive);
        f("liveNotAvailable", &T::liveNotAvailable), f("pointRewardMark", &T::pointRewardMark);
        f("remaining", &T::remaining), f("remainingTime", &T::remainingTime);
        f("OnDetail", &T::RaiseEvent<EVENT::Detail>), f("OnRanking", &T::RaiseEvent<EVENT::Ranking>);
        f("OnPointReward", &T::RaiseEvent<EVENT::PointReward>), f("OnExchange", &T::RaiseEvent<EVENT::Exchange>);
        f("OnLive", &T::RaiseEvent<EVENT::Live>);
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
