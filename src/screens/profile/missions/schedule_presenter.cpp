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

using Control = ScheduleControl;

constexpr int texts = 5500, dayIsOver = 6058;

MissionRows Rows(bool isAnimation) {
    const auto text = [](LocaleType type, int index) { return LocaleControl::GetString(texts, type, index); };
    MissionRows rows;
    for (const Schedule& each : Control::DisplayList) {
        if (each.Status == ScheduleStatus::BEFORE_PAYMENT || each.Status == ScheduleStatus::BEFORE_AD) continue;
        auto& row = rows.emplace_back();
        row.type = each.IconType(), row.name = each.Name(), row.description = each.Description();
        row.value = each.Value, row.valueMax = each.ValueMax();
        if (each.Data) row.productParam = ProductView::Param::Of(*each.Data, each.Data->RewardIconPath(), false);
        row.isReceive = each.Status == ScheduleStatus::BEFORE_REWARD;
        row.isCompleted = each.Status == ScheduleStatus::COMPLETE, row.isAnimation = isAnimation;
        row.btnShortcutString = text(LocaleType::Button, 0), row.btnReceiveString = text(LocaleType::Button, 1);
        row.expHeader = text(LocaleType::Message, 1), row.exp = std::max(each.Exp(), 0);
        row.optionalIndex = each.ObjectId;
    }
    return rows;
}

bool IsDayOver() { return TimeControl::CurrentTime() >= Control::ExpiredTime; }

host::Async<bool> LoadDay() {
    int code = co_await Waited(Control::GetSchedule());
    if (code == ResponseCode::OK) code = co_await Waited(GameEventControl::GetGameEventInfo());
    if (code != ResponseCode::OK) ApiExceptControl::Except(code);
    co_return code == ResponseCode::OK;
}

host::Routine BeginNextDay(Ref<SchedulePopup> popup) {
    const HiddenPopup hidden(*popup);
    co_await ViewControl::OpenNotice1BtnPopup(dayIsOver);
    if (!co_await LoadDay() || !popup) co_return;
    popup->SetExpiredTime(Control::ExpiredTime);
    popup->Refresh(Rows(true));
}

host::Routine Touch(Ref<SchedulePopup> popup, int64_t id) {
    const auto touched = std::ranges::find(Control::DisplayList, id, &Schedule::ObjectId);
    if (touched == Control::DisplayList.end()) co_return;
    PlaySound(PopupSoundType::Select);
    if (IsDayOver()) co_return co_await BeginNextDay(popup);
    if (touched->Status == ScheduleStatus::PROGRESS) FollowShortcut(&*popup, touched->Uri());
    if (touched->Status != ScheduleStatus::BEFORE_REWARD) co_return;
    const int code = co_await Waited(Control::GetReward(*touched));
    if (code == ResponseCode::OK) co_await ShowRewards(&*popup, &Rows);
    else if (code == ResponseCode::NOT_EXISTS_SCHEDULE) co_await BeginNextDay(popup);
}

}

host::Routine SchedulePresenter::Run() {
    if (IsDayOver() && !co_await LoadDay()) co_return TurnAway();  // the game starts anew
    Control::SetLastExpiredTime(Control::ExpiredTime);
    Control::UpdateDisplayList();

    SchedulePopup::Param param;
    param.remainingTimeHeader = LocaleControl::GetString(texts, LocaleType::Message, 0);
    param.expiredTime = Control::ExpiredTime, param.cellParams = Rows(false);
    co_await velmorine::Show<SchedulePopup>(param, texts, [](SchedulePopup& popup) {
        popup.BindEvent(SchedulePopup::EventType::Button,
                        [&popup](int, const Argument& id) { popup.Start(Touch(&popup, int64_t(id.number))); });
    });
    Control::CheckNewMark();
    Close(true);
}

}
