#include "shell/overlay/tip_view.h"

#include "engine_ext/coroutine_task_manager.h"
#include "host/task/waits.h"
#include "shell/system_control.h"

namespace velmorine {

void TipView::Setup(float delayTime, float displayTerm, std::function<std::string()> callback) {
    if (!callback || turning_) return;
    SetText(callback());
    object().visible = false;
    turning_ = CoroutineTaskManager::AddTask(Turn(this, delayTime, displayTerm, std::move(callback)),
                                             [tips = Ref(this)] { return !tips || Restart::IsRestarting; });
}

host::Routine TipView::Turn(Ref<TipView> tips, float delayTime, float displayTerm,
                            std::function<std::string()> callback) {
    if (delayTime > 0) co_await host::Seconds(delayTime);
    tips->object().visible = true;
    // If `displayTerm` is 0, the first tip stays. The routine still runs until Stop.
    while (displayTerm > 0) {
        tips->SetText(callback());
        co_await host::Seconds(displayTerm);
    }
    co_await host::Until([] { return false; });
}

void TipView::Stop() {
    CoroutineTaskManager::RemoveTask(turning_);
    turning_ = {};
    object().visible = false;
}

std::string TipView::SetText(const std::string& text) {
    if (!text.empty()) message->text = text;
    return text;
}

}
