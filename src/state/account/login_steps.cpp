/*
 * Keeps the sign-in steps sorted by state and runs them one after another, so the order in which
 * features register doesn't matter.
 */
#include "state/account/login_steps.h"

#include "foundation/log.h"
#include "wire/response_code.h"

#include <algorithm>

namespace velmorine {

void LoginSteps::Add(Step step) {
    // The binary search needs `steps_` to be sorted, and inserting at this position keeps it so.
    const auto position = std::ranges::lower_bound(steps_, step.state, {}, &Step::state);
    if (position != steps_.end() && position->state == step.state) *position = std::move(step);
    else steps_.insert(position, std::move(step));
}

host::Async<int> LoginSteps::Run(LoginState firstState) {
    for (const Step& step : steps_) {
        // Run(LoginState::ConnectSNS), for example, skips Language to GetSchedule without calling
        // their isDue().
        if (step.state < firstState || (step.isDue && !step.isDue())) continue;
        const int code = co_await step.run();
        if (code == ResponseCode::OK || std::ranges::count(step.acceptedCodes, code)) continue;
        Log("sign-in failed at step {} with code {}", step.name, code);
        co_return ResponseCode::EXCEPT;
    }
    co_return ResponseCode::OK;
}

}
