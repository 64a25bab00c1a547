/*
 * Moves a number towards its target in a coroutine that wakes once per frame, with at most one
 * such job per tween.
 */
#include "host/canvas/tween.h"

namespace velmorine::host {

static Routine RunTween(float from, float to, float seconds, std::function<void(float)> applyValue, Ease ease,
                        std::function<void()> onDone) {
    for (const double startTime = Clock::realTime; Clock::realTime < startTime + seconds; co_await NextFrame())
        applyValue(from + (to - from) * ease((Clock::realTime - startTime) / seconds));
    // The loop ends before its ratio reaches 1, say at 0.97, so the exact target is set here.
    applyValue(to);
    if (onDone) onDone();
}

void Tween::Run(Component& owner, float from, float to, float seconds, std::function<void(float)> applyValue, Ease ease,
                std::function<void()> onDone) {
    Stop();
    // Without a duration or an active owner, the target is applied and `onDone` called before Run
    // returns.
    if (seconds > 0 && owner.object().isActive())
        return void(job_ = owner.Start(RunTween(from, to, seconds, std::move(applyValue), ease, std::move(onDone))));
    applyValue(to);
    if (onDone) onDone();
}

void Tween::Stop() {
    if (Job* job = job_) job->Stop();
}

}
