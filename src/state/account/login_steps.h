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
        bool (*isDue)() = nullptr;            // null if the step always runs
        std::vector<int> acceptedCodes = {};  // accepted in addition to OK
    };
    static void Add(Step step);                          // replaces a step with the same state
    static host::Async<int> Run(LoginState first = {});  // returns OK, or EXCEPT if a step fails

private:
    static inline std::vector<Step> steps_;
};

}
