/*
 * Shows the daily missions with a countdown to the end of the day and lets the player claim their
 * rewards. Run loads new missions if the day is over, updates the display list and opens the
 * popup. A click first checks the day again, then follows the mission's link or claims its reward.
 * If the day has ended in the meantime, the player is told so and the open popup is refilled
 * instead of being closed. ScheduleControl holds the missions and the expiry time that these steps
 * share.
 */
#include "screens/profile/missions/schedule_presenter.h"

#include "basic/locale_control.h"
#include "network/api_except_control.h"
#include "screens/profile/missions/mission_list.h"
#include "screens/profile/missions/schedule_popup.h"
#include "shared_ui/view_control.h"
#include "shell/time_control.h"
#include "state/events/game_event_control.h"
#include "state/profile/schedule_control.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {
namespace {

constexpr int dayOverTextId = 6058;

MissionRows MakeScheduleRows(bool isAnimation) {
    const auto getText = [](LocaleType type, int index) {
        return LocaleControl::GetString(scheduleTextId, type, index);
    };
    MissionRows rows;
    for (const Schedule* schedule : ScheduleControl::DisplayList) {
        // Missions still waiting for a payment or an ad get no row.
        if (schedule->Status == ScheduleStatus::BEFORE_PAYMENT || schedule->Status == ScheduleStatus::BEFORE_AD)
            continue;
        auto& row = rows.emplace_back();
        row.type = schedule->IconType(), row.name = schedule->Name(), row.description = schedule->Description();
        row.value = schedule->Value, row.valueMax = schedule->ValueMax();
        if (schedule->Data)
            row.productParam =
                ProductView::Param::From(*schedule->Data, schedule->Data->RewardIconPath(), /*isName=*/false);
        row.isReceive = schedule->Status == ScheduleStatus::BEFORE_REWARD;
        row.isCompleted = schedule->Status == ScheduleStatus::COMPLETE, row.isAnimation = isAnimation;
        row.btnShortcutString = getText(LocaleType::Button, 0), row.btnReceiveString = getText(LocaleType::Button, 1);
        // A negative experience value is raised to 0, so -1 gives 0 while 20 stays 20.
        row.expHeader = getText(LocaleType::Message, 1), row.exp = std::max(schedule->Exp(), 0);
        // HandleRowClick uses this id to find the mission.
        row.optionalIndex = schedule->ObjectId;
    }
    return rows;
}

// The expiry time itself already belongs to the next day: with an expiry at 00:00:00, the day is
// over at exactly 00:00:00.
bool IsDayOver() { return TimeControl::CurrentTime() >= ScheduleControl::ExpiredTime; }

// The event info is requested only if the missions arrived, so `responseCode` ends up as the first
// failure or OK. A failure is reported here, and callers only need to stop.
host::Async<bool> LoadDailyMissions() {
    int responseCode = co_await AwaitWithLoadingIndicator(ScheduleControl::GetSchedule());
    if (responseCode == ResponseCode::OK)
        responseCode = co_await AwaitWithLoadingIndicator(GameEventControl::GetGameEventInfo());
    if (responseCode != ResponseCode::OK) ApiExceptControl::Except(responseCode);
    co_return responseCode == ResponseCode::OK;
}

// The popup must exist on entry, as the guard dereferences it.
host::Routine ShowNextDaysMissions(Ref<SchedulePopup> popup) {
    const PopupHideGuard hideGuard(*popup);
    co_await ViewControl::OpenNotice1BtnPopup(dayOverTextId);
    // Loading takes time, so the popup is checked again afterwards. If loading failed, the old
    // rows and deadline are left alone.
    if (!co_await LoadDailyMissions() || !popup) co_return;
    // Without the new deadline, the countdown would go on using the one that has passed.
    popup->SetExpiredTime(ScheduleControl::ExpiredTime);
    popup->Refresh(MakeScheduleRows(/*isAnimation=*/true));
}

host::Routine HandleRowClick(Ref<SchedulePopup> popup, int64_t missionId) {
    const auto it = std::ranges::find(ScheduleControl::Map, missionId, &Schedule::ObjectId);
    if (it == ScheduleControl::Map.end()) co_return;
    PlaySound(PopupSoundType::Select);
    // Comes before the status checks, because the row belongs to a day that is over and its
    // mission must be neither followed nor claimed.
    if (IsDayOver()) co_return co_await ShowNextDaysMissions(popup);
    // `&*popup` turns the reference into a plain pointer, from which a reference to the base class
    // AchievementPopup can be made.
    if (it->Status == ScheduleStatus::PROGRESS) FollowShortcut(&*popup, it->Uri());
    if (it->Status != ScheduleStatus::BEFORE_REWARD) co_return;
    // The server may no longer know the mission even though the local check above found the day
    // still running. That answer is handled like the end of the day. Other failures leave the
    // popup unchanged.
    const int responseCode = co_await AwaitWithLoadingIndicator(ScheduleControl::GetReward(*it));
    if (responseCode == ResponseCode::OK) co_await ShowRewards(&*popup, &MakeScheduleRows);
    else if (responseCode == ResponseCode::NOT_EXISTS_SCHEDULE) co_await ShowNextDaysMissions(popup);
}

}

host::Routine SchedulePresenter::Run() {
    // If this fails, LoadDailyMissions() has opened an error popup, which restarts the game when closed.
    if (IsDayOver() && !co_await LoadDailyMissions()) co_return CloseWithoutResult();
    ScheduleControl::SetLastExpiredTime(ScheduleControl::ExpiredTime);
    // The rows below are built from the display list, so it has to be updated first.
    ScheduleControl::UpdateDisplayList();

    SchedulePopup::Param param;
    param.remainingTimeHeader = LocaleControl::GetString(scheduleTextId, LocaleType::Message, 0);
    param.expiredTime = ScheduleControl::ExpiredTime, param.cellParams = MakeScheduleRows(/*isAnimation=*/false);
    co_await velmorine::Show<SchedulePopup>(param, scheduleTextId, [](SchedulePopup& popup) {
        popup.BindEvent(SchedulePopup::EventType::Button, [&popup](int, const Argument& missionId) {
            popup.Start(HandleRowClick(&popup, int64_t(missionId.number)));
        });
    });
    // Runs after the popup has finished, so claims made in it count.
    ScheduleControl::CheckNewMark();
    Close(true);
}

}
