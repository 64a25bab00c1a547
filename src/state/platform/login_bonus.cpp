#include "state/platform/login_bonus.h"

#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "state/platform/placements.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

std::vector<int16_t> TapjoyRewardDataWrapper::GetTodayList() {
    std::vector<int16_t> codes;
    const DateTime today = TimeControl::CurrentTime().Date();
    for (const LoginBonus& bonus : Map())
        if (bonus.data.rewardDate && bonus.Date() == today) codes.push_back(bonus.Code());
    return codes;
}

Answer<bool> TapJoyLoginBonusControl::ShowPlacement() { return Placements::Show(TapJoyLoginBonusName); }

static host::Routine Take(int16_t code, std::function<void(int)> answer) {
    auto reply = co_await TapJoyCommand::getReward(code);
    if (reply.isSucceed) co_await ProvideControl::Deliver({{"tapjoyReward", std::move(reply.result)}});
    answer(reply.isSucceed ? int(ResponseCode::OK) : reply.code);
}

static host::Routine TakeToday(std::function<void()> errorCallback, std::function<void(bool)> isOver) {
    for (const int16_t code : TapjoyRewardDataWrapper::GetTodayList()) {
        const int answer = co_await TapJoyLoginBonusControl::GetReward(code);
        const bool isTold = TapJoyLoginBonusControl::tell && co_await TapJoyLoginBonusControl::tell(answer);
        if (!isTold && answer != ResponseCode::OK && errorCallback) errorCallback();
    }
    isOver(true);
}

Answer<bool> TapJoyLoginBonusControl::OnRewardRequest(std::function<void()> errorCallback) {
    Answer<bool> isOver;
    CoroutineTaskManager::AddTask(TakeToday(std::move(errorCallback), isOver.Taker()));
    return isOver;
}

Answer<int> TapJoyLoginBonusControl::GetReward(int16_t code) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(Take(code, answer.Taker()));
    return answer;
}

}
