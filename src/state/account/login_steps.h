#pragma once
#include "shell/answer.h"

#include <vector>

namespace velmorine {

// What is asked for at each sign-in, in this order.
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

// Each feature adds its own steps where it registers:
//     LoginSteps::Add({LoginState::GetSchedule, "GetSchedule", &ScheduleControl::GetSchedule});
class LoginSteps {
public:
    struct Flow : std::function<host::Async<int>()> {  // answers 1000, or what went wrong
        Flow(host::Async<int> (*flow)()) : function(flow) {}
        Flow(Answer<int> (*ask)()) : function([ask]() -> host::Async<int> { co_return co_await ask(); }) {}
    };
    struct Step {
        LoginState state;
        const char* name;
        Flow run;
        bool (*isDue)() = nullptr;       // none: always
        std::vector<int> alsoFine = {};  // beside 1000
    };
    static void Add(Step step);                          // in place of the one that was there
    static host::Async<int> Run(LoginState first = {});  // 1000, or -1000 after a step that failed

private:
    static inline std::vector<Step> steps_;
};

}
