#include "host/canvas/tween.h"

namespace velmorine::host {

static Routine RunTween(float from, float to, float seconds, std::function<void(float)> apply, Ease ease,
                        std::function<void()> done) {
    for (const double start = Clock::real; Clock::real < start + seconds; co_await NextFrame())
        apply(from + (to - from) * ease((Clock::real - start) / seconds));
    apply(to);
    if (done) done();
}

void Tween::Run(Component& owner, float from, float to, float seconds, std::function<void(float)> apply, Ease ease,
                std::function<void()> done) {
    Stop();
    if (seconds > 0 && owner.object().active())
        return void(job_ = owner.Start(RunTween(from, to, seconds, std::move(apply), ease, std::move(done))));
    apply(to);
    if (done) done();
}

void Tween::Stop() {
    if (Job* job = job_) job->Stop();
}

}
