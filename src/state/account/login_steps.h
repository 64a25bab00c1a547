#pragma once
#include "shell/answer.h"

#include <vector>

namespace velmorine {

// The steps after signing in, in order. Some may be skipped.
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
    struct Action : std::function<host::Async<int>()> {  // returns OK or an error code
        Action(host::Async<int> (*routine)()) : function(routine) {}
        Action(Answer<int> (*request)())
            : function([request]() -> host::Async<int> { co_return co_await request(); }) {}
    };
    struct Step {
        LoginState state;
        const char* name;
        Action run;
        bool (*isDue)() = nullptr;            // whether the step is necessary; null if it always runs
        std::vector<int> acceptedCodes = {};  // response codes that count as success, in addition to OK
    };
    static void Add(Step step);  // replaces a step with the same state
    // Runs the steps from `firstState` on; returns OK, or EXCEPT if a step fails.
    static host::Async<int> Run(LoginState firstState = {});

private:
    static inline std::vector<Step> steps_;
};

}
