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
        int rank = 0;                                                    // 0 if the player isn't ranked yet
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `endTime`
        DateTime endTime;
        WWWFile::DownloadPath backgroundPath, ticketIconPath;
    };
    void SetLiveButtonAvailable(bool available);
    void SetPointRewardNewMark(bool isActive) { pointRewardMark->SetActive(isActive); }

    void Update() override;
    static void Fields(auto& field) {
        using T = MarathonEventPopup;
        Popup::Fields(field), field("background", &T::background), field("ticketIcon", &T::ticketIcon),
            field("rank", &T::rank);
        field("totalPoint", &T::totalPoint), field("ticketCount", &T::ticketCount), field("btnLive", &T::btnLive);
        field("liveNotAvailable", &T::liveNotAvailable), field("pointRewardMark", &T::pointRewardMark);
        field("remaining", &T::remaining), field("remainingTime", &T::remainingTime);
        field("OnDetail", &T::RaiseEvent<EVENT::Detail>), field("OnRanking", &T::RaiseEvent<EVENT::Ranking>);
        field("OnPointReward", &T::RaiseEvent<EVENT::PointReward>),
            field("OnExchange", &T::RaiseEvent<EVENT::Exchange>);
        field("OnLive", &T::RaiseEvent<EVENT::Live>);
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
