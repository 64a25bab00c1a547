#pragma once
#include "network/client.h"

namespace velmorine {

// Decides what comes of a call that the server refused or never answered: some failures are for who called, to be told
// in the words of his screen. All others end here, in a popup: it tries again, or the game starts anew.
class ApiExceptControl {
public:
    static constexpr int FLAG_IGNORE = 1;  // on a call: whatever goes wrong comes back to who called

    static inline std::vector<int32_t> SendErrorDuplicated;  // all failures that came here since Open, each once

    static void Open();
    static void Close();

    // For features that can't go on after a failure that came back to them. 0: the last one. Without a callback the
    // game starts anew.
    static void Except(int code, std::function<void()> customCallback = {});

    // Signs in again when the token has run out. Whatever comes of it, the call is tried once more.
    static inline std::function<host::Routine()> RenewSession;

private:
    static void Except(const Client::Handler& failed);
};

}
