/*
 * Refresh stores the event's closing time, and Update compares it with the clock, hiding the view
 * once it is reached.
 */
#include "shared_ui/events/game_event_extra_exp_view.h"

#include "shared_ui/events/remaining_time.h"
#include "shell/time_control.h"
#include "state/events/game_event_control.h"

namespace velmorine {

void GameEventExtraExpView::Refresh(GameEventType type) {
    object().SetActive(GameEventControl::IsOpenGameEvent(type));
    closeTime_ = GameEventControl::GetEventCloseTime(type);
    // The value is a percentage: 150 gives "EXP ×1.5", and 200 gives "EXP ×2".
    exp->text = FormatText("EXP ×{0:0.#}", {GameEventControl::GetGameEventValue(type) / 100.});
}

void GameEventExtraExpView::Update() {
    constexpr int timeLeftTextId = 20403603;
    if (TimeControl::CurrentTime() >= closeTime_) object().SetActive(false);
    else remainingTime->text = FormatRemainingTime(timeLeftTextId, closeTime_);
}

}
