#pragma once
#include "foundation/event/subscription.h"
#include "network/network_handler.h"

namespace velmorine {

// The game's line to its server: one question at a time, in their order. Features don't use it by itself but call the
// commands (network/command), and await them:
//     auto reply = co_await AttendanceCommand::checkAttendance();
class Client {
public:
    using NetworkHandler = velmorine::NetworkHandler;
    using Handler = std::shared_ptr<NetworkHandler>;

    // Success comes to the callback. A failure goes to the exception handlers, who decide whether the callback gets it.
    static Handler request(NetworkHandler::Callback callback, bool ignoreAsset, wire::Request call) {
        return request(std::move(callback), "", ignoreAsset, std::move(call));
    }
    static Handler request(NetworkHandler::Callback callback, std::string clazzVersion, bool ignoreAsset,
                           wire::Request call);
    static void moveToFront(const Handler& handler);     // before all others, and sent during a Pause, too
    static Handler requestRetry(const Handler& failed);  // as the next one; gives the one that is now waited for
    // The same after a new token has come, which also takes the place of the old one among the values.
    static Handler requestRenewed(const Handler& failed, const std::string& oldToken);

    static Handler requestFake(NetworkHandler::Callback callback, wire::Request call);  // sends nothing, and succeeds

    static void stopAll();  // cancels all that wait; what is under way comes to its end

    class Pause {  // nothing new is sent while there is one
    public:
        Pause() { ++held_; }
        Pause(const Pause&) = delete;
        ~Pause() { --held_; }

    private:
        friend class Client;
        static inline int held_ = 0;
    };
    static bool isPaused() { return Pause::held_ > 0; }

    // What the server tells beside an answer goes to who listens for its name, before the answer does.
    static Subscription registInvokeListener(const std::string& name, std::function<void(const wire::Json&)> listener);
    static Subscription registExceptionHandler(std::function<void(const Handler& failed)> handler);
    static void notifyInvoke(const std::string& name, const wire::Json& paramz);
    static void notifyException(const Handler& failed);
    // Who has a subscription lets it go instead. These take off all, whoever they are.
    static bool unregistInvokeListenerAllByName(const std::string& name);  // false if nobody listened
    static void unregistInvokeListenerAll();
    static void unregistExceptionHandlerAll();

    static inline std::string endpoint;       // where all questions go
    static inline bool isCryption = false;    // answers are enciphered
    static inline bool sendEncrypted = true;  // so are questions
    static int assetVersion();                // of the master data on the device
    static void SetAssetVersion(int version);

    // Whom the server takes the player for. The token is a secret.
    static inline std::optional<int64_t> userObjectId;
    static inline std::string accessToken;
    static inline int64_t sessionId = 0;  // of the last play

private:
    friend class velmorine::NetworkHandler;
    static void SendQueue();
    static host::Routine Work();
    static void Dispatch(const Handler& handler);
};

}
