/*
 * Adds a countdown and an extra experience display to the achievement popup.
 */
#include "screens/profile/missions/schedule_popup.h"

#include "shared_ui/events/remaining_time.h"

namespace velmorine {

void SchedulePopup::OnRefresh() {
    AchievementPopup::OnRefresh();
    remainingTimeHeader->text = GetParam<Param>().remainingTimeHeader;
    extraExpView->Refresh(GameEventType::MISSION_EXP);
}

void SchedulePopup::Update() {
    AchievementPopup::Update();
    const auto& param = GetParam<Param>();
    // Reads the clock anew on each update, so the countdown advances without a refresh.
    if (IsOpened()) remainingTime->text = FormatCountdown(param.expiredTime, param.timeFunc());
}

}
