#pragma once
#include "shell/answer.h"

#include <vector>

namespace velmorine {

// The steps that follow signing in, in this order. Some may be skipped.
enum class LoginState {
    Language,
    GetAdvancement,
    GetAchievements,
    GetSchedule,
    ConnectSNS,
    GetCardList,
    GetLeagueWeekly,
    GetCardBook,
    RegistCardBook,
    GetBuyCount,
    GetConditionStoreBuyCount,
    GetNoticePopup,
    GetCollectEvent,
    GetRankingEvent
};

// Each feature registers its own steps:
//     LoginSteps::Add({LoginState::GetSchedule, "GetSchedule", &ScheduleControl::GetSchedule});
class LoginSteps {
public:
    struct Action : std::function<host::Async<int>()> {  // returns ResponseCode::OK or an error code
        Action(host::Async<int> (*routine)()) : function(routine) {}
        Action(Answer<int> (*request)())
            : function([request]() -> host::Async<int> { co_return co_await request(); }) {}
    };
    struct Step {
        LoginState state;
        const char* name;
        Action run;
        bool (*isDue)() = nullptr;            // returns whether the step must run; null if it always does
        std::vector<int> acceptedCodes = {};  // response codes that also count as success, besides OK
    };
    static void Add(Step step);  // replaces any existing step with the same state
    // Runs the steps, starting at `firstState`. Returns OK, or stops at the first failure and returns EXCEPT.
    static host::Async<int> Run(LoginState firstState = {});

private:
    static inline std::vector<Step> steps_;
};

}
