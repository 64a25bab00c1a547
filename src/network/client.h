#pragma once
#include "foundation/event/subscription.h"
#include "network/network_handler.h"

namespace velmorine {

// The game's line to its server: one question at a time, in their order. Features don't use it by itself but call the
// commands (network/command), which await it:
//     auto reply = co_await AttendanceCommand::checkAttendance();
class Client {
public:
    using NetworkHandler = velmorine::NetworkHandler;
    using Handler = std::shared_ptr<NetworkHandler>;
    using Callback = NetworkHandler::Callback;

    // Success comes to the callback. A failure first goes to the exception handlers, who decide whether it does, too.
    static Handler request(Callback callback, bool ignoreAsset, wire::Request call);
    static Handler requestFront(Callback callback, bool ignoreAsset, wire::Request call);  // before all that wait
    static Handler requestRetry(const Handler& failed);  // again, as the next one; gives the one that is now waited for
    static Handler requestFake(Callback callback, bool ignoreAsset, wire::Request call);  // succeeds, and sends nothing
    static void moveToFront(const Handler& handler);  // if it still waits in the queue

    static void stopAll();             // cancels all that wait; what is under way comes to its end
    static void pause(bool isPaused);  // nothing new is sent meanwhile
    static bool isPaused();

    // What the server tells beside an answer goes to who listens for its name, before the answer does.
    using InvokeListener = std::function<void(const wire::Json& paramz)>;
    static Subscription registInvokeListener(const std::string& name, InvokeListener listener);
    using ExceptionHandler = std::function<void(const Handler& failed)>;
    static Subscription registExceptionHandler(ExceptionHandler handler);

    static inline std::string endpoint;     // where all questions go
    static inline bool isCryption = false;  // answers are enciphered, as questions always are
    static int assetVersion();              // of the master data on the device
    static void SetAssetVersion(int version);

    // Whom the server takes the player for. The token is a secret.
    static inline std::optional<int64_t> userObjectId;
    static inline std::string accessToken;
    static inline int64_t sessionId = 0;  // of the play
};

}
