#pragma once
#include "network/client.h"

namespace velmorine {

// Handles failed requests. Some errors are passed to the caller, whose screen can explain them. Most others open a
// popup, after which the game retries the request, restarts or quits. If the access token has expired, the game signs
// in again and retries the request once.
class ApiExceptControl {
public:
    static constexpr int FLAG_IGNORE = 1;  // request option: passes all errors to the caller

    // Error codes of failed requests, each listed once. Excludes requests with FLAG_IGNORE.
    static inline std::vector<int32_t> SendErrorDuplicated;

    static void Open();
    static void Close();

    // Shows an error popup with `code` or, if that is 0, the last error code. When the popup closes, calls
    // `customCallback` or, without one, restarts the game.
    static void Except(int code, std::function<void()> customCallback = {});

    // Signs in again after the access token has expired. When this routine ends, the failed request is retried.
    static inline std::function<host::Routine()> RenewSession;

private:
    static void Except(const Client::Handler& failedHandler);
};

}
