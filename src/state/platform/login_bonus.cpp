/*
 * Claims the login bonuses dated today from the game server and opens the offerwall page for them.
 * OnRewardRequest queues ClaimTodaysBonuses, which awaits GetReward for one code at a time.
 * GetReward in turn queues ClaimBonus, which sends the command, delivers the items and completes
 * the answer.
 */
#include "state/platform/login_bonus.h"

#include "masterdata/player/ask.h"
#include "network/command/profile.h"
#include "state/platform/placements.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

std::vector<int16_t> TapjoyRewardDataWrapper::GetTodayList() {
    std::vector<int16_t> bonusCodes;
    const DateTime today = TimeControl::CurrentTime().Date();
    for (const LoginBonus& bonus : Map())
        if (bonus.data.rewardDate && bonus.Date() == today) bonusCodes.push_back(bonus.Code());
    return bonusCodes;
}

Answer<bool> TapJoyLoginBonusControl::ShowPlacement() { return Placements::Show(TapJoyLoginBonusName); }

static host::Routine ClaimBonus(int16_t bonusCode, std::function<void(int)> onDone) {
    auto response = co_await TapJoyCommand::getReward(bonusCode);
    // The delivery is awaited before `onDone`, so a caller waiting for GetReward continues only
    // after Deliver has finished. A failed claim delivers nothing and passes on the server's code.
    if (response.isSucceed) co_await ProvideControl::Deliver({{"tapjoyReward", std::move(response.result)}});
    onDone(response.isSucceed ? int(ResponseCode::OK) : response.code);
}

static host::Routine ClaimTodaysBonuses(std::function<void()> errorCallback, std::function<void(bool)> onDone) {
    for (const int16_t bonusCode : TapjoyRewardDataWrapper::GetTodayList()) {
        const int resultCode = co_await TapJoyLoginBonusControl::GetReward(bonusCode);
        // `showResult` may be null. Then this is false, and a failed claim goes to
        // `errorCallback`.
        const bool isResultShown =
            TapJoyLoginBonusControl::showResult && co_await TapJoyLoginBonusControl::showResult(resultCode);
        if (!isResultShown && resultCode != ResponseCode::OK && errorCallback) errorCallback();
    }
    // True means that the loop has ended, even if some claims failed.
    onDone(true);
}

Answer<bool> TapJoyLoginBonusControl::OnRewardRequest(std::function<void()> errorCallback) {
    Answer<bool> answer;
    CoroutineTaskManager::AddTask(ClaimTodaysBonuses(std::move(errorCallback), answer.MakeCallback()));
    return answer;
}

Answer<int> TapJoyLoginBonusControl::GetReward(int16_t bonusCode) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(ClaimBonus(bonusCode, answer.MakeCallback()));
    return answer;
}

}
