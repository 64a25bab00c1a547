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

// The one way in which an answer of the server becomes state: a control asks, and says what it keeps of a success.
//
//     Answer<int> InventoryControl::LockCard(int64_t card) {
//         return Ask(CardInventoryCommand::lockCard(card), [=] { Find(card)->isLock = true; });
//     }
//     Answer<int> UserControl::GetBuyProfile() {
//         return Ask(AccountCommand::getBuyProfileImage(), [](std::vector<int64_t>& codes) { … });
//     }
//
// The answer is 1000, or why the server refused. What it accepts is kept whether or not anybody waits, even if who
// asked has left the screen, but not if somebody else plays by then. `keep` may return a routine, which comes to its
// end before the answer. What the server tells unasked comes by OnPush (network/push.h).
template <class R, class Keep> Answer<int> Ask(Call<R> call, Keep keep) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(player::Follow(std::move(call), std::move(keep), code.Taker()));
    return code;
}

// For who only tells whether it has worked: 1000 or EXCEPT.
inline Answer<int> OrExcept(Answer<int> answer) {
    Answer<int> code;
    CoroutineTaskManager::AddTask(player::TellWhetherOk(std::move(answer), code.Taker()));
    return code;
}

}
