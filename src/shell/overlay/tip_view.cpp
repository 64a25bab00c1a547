/*
 * Shows changing tips from a coroutine that Setup() starts and Stop() removes. The text is set
 * before the initial delay but stays invisible until the delay has passed.
 */
#include "shell/overlay/tip_view.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/task/waits.h"
#include "shell/system_control.h"

namespace velmorine {

void TipView::Setup(float delayTime, float displayTerm, std::function<std::string()> getTip) {
    // While `routine_` is set, another Setup() has no effect; call Stop() first to change the
    // timing or the source of the tips.
    if (!getTip || routine_) return;
    SetText(getTip());
    object().visible = false;
    routine_ = CoroutineTaskManager::AddTask(ShowTips(this, delayTime, displayTerm, std::move(getTip)),
                                             [view = Ref(this)] { return !view || Restart::IsRestarting; });
}

host::Routine TipView::ShowTips(Ref<TipView> view, float delayTime, float displayTerm,
                                std::function<std::string()> getTip) {
    if (delayTime > 0) co_await host::Seconds(delayTime);
    view->object().visible = true;
    // If `displayTerm` is 0, the first tip stays on the screen.
    while (displayTerm > 0) {
        view->SetText(getTip());
        co_await host::Seconds(displayTerm);
    }
    // This condition is never true, so the coroutine doesn't finish by itself after showing a
    // single tip.
    co_await host::Until([] { return false; });
}

void TipView::Stop() {
    CoroutineTaskManager::RemoveTask(routine_);
    routine_ = {};
    object().visible = false;
}

std::string TipView::SetText(const std::string& text) {
    // An empty tip leaves the previous text on the screen.
    if (!text.empty()) message->text = text;
    return text;
}

}
