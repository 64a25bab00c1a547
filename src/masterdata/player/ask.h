#pragma once
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/player/user_control.h"
#include "network/call.h"
#include "wire/response_code.h"

namespace velmorine {
namespace player {

template <class R, class Update>
host::Routine RunRequest(Call<R> call, Update updateState, std::function<void(int code)> onFinished) {
    const int64_t playerId = UserControl::ObjectId();
    auto response = co_await call;
    if (response.isSucceed && UserControl::ObjectId() == playerId) {
        const auto applyUpdate = [&] {
            if constexpr (std::is_void_v<R>) return updateState();
            else return updateState(response.result);
        };
        if constexpr (std::is_void_v<decltype(applyUpdate())>) applyUpdate();
        else co_await applyUpdate();
    }
    onFinished(response.isSucceed ? int(ResponseCode::OK) : response.code);
}

inline host::Routine ReportOkOrExcept(Answer<int> result, std::function<void(int code)> onFinished) {
    onFinished(co_await result == ResponseCode::OK ? ResponseCode::OK : ResponseCode::EXCEPT);
}

}

// Sends a request to the server and, if it succeeds, updates the player's state. Example:
//
//     Answer<int> InventoryControl::Lock(CardRef card) {
//         return Ask(CardInventoryCommand::lockCard(card->ObjectId()), [card] { card->Entity.isLock = true; });
//     }
//     Answer<int> UserControl::GetBuyProfile() {
//         return Ask(AccountCommand::getBuyProfileImage(), [](std::vector<int64_t>& codes) { … });
//     }
//
// Returns ResponseCode::OK or an error code. `updateState` is called even if the screen that made the request has
// closed, but not if the player has signed out. If `updateState` returns a routine, the answer waits for this routine
// to finish. For push messages, see OnPush (network/push.h).
template <class R, class Update> Answer<int> Ask(Call<R> call, Update updateState) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(player::RunRequest(std::move(call), std::move(updateState), answer.MakeCallback()));
    return answer;
}

// Returns OK if the request succeeded, and EXCEPT for any error.
inline Answer<int> OkOrExcept(Answer<int> result) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(player::ReportOkOrExcept(std::move(result), answer.MakeCallback()));
    return answer;
}

}
