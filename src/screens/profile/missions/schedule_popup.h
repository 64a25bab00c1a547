/*
 * Declares a mission popup whose parameters extend those of the achievement popup with a deadline
 * and a clock. The presenter sets the deadline before opening it and can replace it later.
 */
#pragma once
#include "foundation/time/date_time.h"
#include "shared_ui/events/game_event_extra_exp_view.h"
#include "shared_ui/missions/achievement_popup.h"
#include "shell/time_control.h"

namespace velmorine {

// Shows the daily missions and the time left to complete them.
class SchedulePopup : public AchievementPopup {
public:
    static constexpr auto layout = "Popup_Schedule";
    struct Param : AchievementPopup::Param {
        std::string remainingTimeHeader;
        std::function<DateTime()> timeFunc = &TimeControl::CurrentTime;  // clock for the countdown to `expiredTime`
        DateTime expiredTime;
    };
    // Changes the stored parameters in place. Update reads them each time, so an open popup counts
    // down to the new time without a refresh.
    void SetExpiredTime(DateTime time) { GetParam<Param>().expiredTime = time; }

    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = SchedulePopup;
        // The base class lists its own fields first, then this class adds its three.
        AchievementPopup::VisitFields(visit), visit("remainingTimeHeader", &Self::remainingTimeHeader);
        visit("remainingTime", &Self::remainingTime), visit("extraExpView", &Self::extraExpView);
    }

private:
    void OnRefresh() override;
    Ref<host::Text> remainingTimeHeader, remainingTime;
    Ref<GameEventExtraExpView> extraExpView;
};

}
