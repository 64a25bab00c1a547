#pragma once
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/player/user_control.h"
#include "network/call.h"
#include "wire/response_code.h"

namespace velmorine {
namespace player {

template <class R, class Keep> host::Routine Follow(Call<R> call, Keep keep, std::function<void(int code)> answer) {
    const int64_t account = UserControl::ObjectId();
    auto reply = co_await call;
    if (reply.isSucceed && UserControl::ObjectId() == account) {
        const auto keeps = [&] {
            if constexpr (std::is_void_v<R>) return keep();
            else return keep(reply.result);
        };
        if constexpr (std::is_void_v<decltype(keeps())>) keeps();
        else co_await keeps();
    }
    answer(reply.isSucceed ? int(ResponseCode::OK) : reply.code);
}

inline host::Routine TellWhetherOk(Answer<int> code, std::function<void(int code)> answer) {
    answer(co_await code == ResponseCode::OK ? ResponseCode::OK : ResponseCode::EXCEPT);
}

}

// Sends a request to the server and, if it succeeds, updates the player's state. Controls use this function:
//
//     Answer<int> InventoryControl::LockCard(int64_t card) {
//         return Ask(CardInventoryCommand::lockCard(card), [=] { Find(card)->isLock = true; });
//     }
//     Answer<int> UserControl::GetBuyProfile() {
//         return Ask(AccountCommand::getBuyProfileImage(), [](std::vector<int64_t>& codes) { … });
//     }
//
// Returns 1000, or the server's error code. `keep` is called even if the caller's screen has closed, but not if another
// player has signed in since. If it returns a routine, that routine finishes before the caller receives the answer. For
// push messages, see OnPush (network/push.h).
template <class R, class Keep> Answer<int> Ask(Call<R> call, Keep keep) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(player::Follow(std::move(call), std::move(keep), code.Taker()));
    return code;
}

// Replaces all error codes with EXCEPT.
inline Answer<int> OrExcept(Answer<int> answer) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(player::TellWhetherOk(std::move(answer), code.Taker()));
    return code;
}

}
