#pragma once
#include "foundation/event/subscription.h"
#include "network/network_handler.h"

namespace velmorine {

// Sends requests to the game server, one at a time. Features don't call `request` themselves, but await the commands in
// network/command:
//     auto reply = co_await AttendanceCommand::checkAttendance();
class Client {
public:
    using NetworkHandler = velmorine::NetworkHandler;
    using Handler = std::shared_ptr<NetworkHandler>;

    // Calls `callback` on success. Failures go to the exception handlers, which decide whether to call `callback`.
    static Handler request(NetworkHandler::Callback callback, bool ignoreAsset, wire::Request call) {
        return request(std::move(callback), "", ignoreAsset, std::move(call));
    }
    static Handler request(NetworkHandler::Callback callback, std::string clazzVersion, bool ignoreAsset,
                           wire::Request call);
    static void prioritize(const Handler& handler);  // sends the request next, even while requests are paused
    // Retries the request before all others. Returns the handler to wait for.
    static Handler requestRetry(const Handler& failedHandler);
    // Like requestRetry(), but first replaces the old access token in the request's parameters with the current one.
    static Handler requestRetryWithNewToken(const Handler& failedHandler, const std::string& oldToken);

    static Handler requestFake(NetworkHandler::Callback callback, wire::Request call);  // never sent; always succeeds

    static void stopAll();  // cancels all queued requests, but not the one in progress

    class Pause {  // while a Pause exists, only requests passed to prioritize() are sent
    public:
        Pause() { ++pauseCount_; }
        Pause(const Pause&) = delete;
        ~Pause() { --pauseCount_; }

    private:
        friend class Client;
        static inline int pauseCount_ = 0;
    };
    static bool isPaused() { return Pause::pauseCount_ > 0; }

    // Listens for push messages called `name`. They arrive as part of a response and are delivered before its result.
    static Subscription registInvokeListener(const std::string& name, std::function<void(const wire::Json&)> listener);
    static Subscription registExceptionHandler(std::function<void(const Handler& failedHandler)> handler);
    static void notifyInvoke(const std::string& name, const wire::Json& paramz);
    static void notifyException(const Handler& failedHandler);
    // To remove a single listener, destroy its Subscription.
    static bool unregistInvokeListenerAllByName(const std::string& name);  // returns false if `name` had no listeners
    static void unregistInvokeListenerAll();
    static void unregistExceptionHandlerAll();

    static inline std::string endpoint;
    static inline bool isCryption = false;    // responses are encrypted
    static inline bool sendEncrypted = true;  // requests are encrypted
    static int assetVersion();                // master data version
    static void SetAssetVersion(int version);

    // These identify the player to the server. Keep the token secret.
    static inline std::optional<int64_t> userObjectId;
    static inline std::string accessToken;
    static inline int64_t sessionId = 0;  // the server's ID for the current play session

private:
    friend class velmorine::NetworkHandler;
    static void StartQueue();
    static host::Routine ProcessQueue();
    static void DispatchResponse(const Handler& handler);
};

}
