/*
 * Plays the game server over real HTTP, with the same encryption as the client. Each request is
 * decrypted and recorded, then answered by the oldest queued response or by a default success. The
 * test thread queues responses with Answer() and collects the record with TakeRequests() or
 * TakeMethods(), while the handler runs on a server thread; a mutex guards what they share. The
 * constructor also points the client at this server, and Close() resets the client.
 */
#pragma once
#include "native/system/system_bridge.h"
#include "network/api_except_control.h"
#include "network/push.h"
#include "support/loopback_server.h"
#include "wire/cipher.h"

#include <deque>
#include <mutex>

namespace velmorine {

// A fake game server. Tests can queue responses; without one, a request succeeds with an empty result. As in the game,
// ApiExceptControl handles failed requests.
class GameServer : public LoopbackServer {
public:
    using Respond = std::function<void(const httplib::Request& request, httplib::Response& response)>;
    struct ReceivedRequest {
        std::string text, iv, token, assetVersion, assetIgnore, classVersion;
    };

    GameServer() {
        // The client takes its key from SystemBridge, so it must be set here for both sides to use
        // the same one.
        QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key), QVNative::Setup(), SystemBridge::Open();
        server.Post("/api", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string iv = request.get_header_value(wire::HEADER_IV);
            // Taken from the queue under the lock but called after its release, so a slow response
            // doesn't block Answer() or TakeRequests().
            Respond respond;
            {
                std::lock_guard lock(sync_);
                requests_.push_back({Cipher::decrypt(key, iv, request.body).value_or("undecipherable"), iv,
                                     request.get_header_value(wire::HEADER_ACCESS_TOKEN),
                                     request.get_header_value(wire::HEADER_ASSET_VERSION),
                                     request.get_header_value(wire::HEADER_ASSET_IGNORE),
                                     request.get_header_value(wire::HEADER_CLASS_VERSION)});
                if (!queuedResponses.empty()) respond = std::move(queuedResponses.front()), queuedResponses.pop_front();
            }
            if (respond) respond(request, response);
            else response.set_content(EncryptBody(request, R"({"code":1000,"result":null,"invoke":[]})"), "text/plain");
        });
        Start();
        // The port is chosen in Start(), so the URL is known only from here on.
        Client::endpoint = Url("/api"), Client::isCryption = true;
        ApiExceptControl::Open();
    }
    ~GameServer() { Close(); }
    // A test may call this early to end the connection. The destructor then calls it again, when
    // Stop() finds no running thread and returns.
    void Close() {
        Client::stopAll();
        ApiExceptControl::Close();
        Client::endpoint.clear(), Client::accessToken.clear(), Client::userObjectId.reset(), Client::sessionId = 0;
        Stop();
    }

    static std::string EncryptBody(const httplib::Request& request, const std::string& text) {
        // Each request carries its own IV, and its response must be encrypted with that one.
        return *Cipher::encrypt(key, request.get_header_value(wire::HEADER_IV), text);
    }
    void Answer(const std::string& text) {  // queues a response for the next request
        Answer(
            [text](auto& request, auto& response) { response.set_content(EncryptBody(request, text), "text/plain"); });
    }
    void Answer(int code, const std::string& result = "null") {
        // Doubled braces are literal ones in a format string: Answer(1000, "[]") sends
        // {"code":1000,"result":[],"invoke":[]}.
        Answer(fmt::format(R"({{"code":{},"result":{},"invoke":[]}})", code, result));
    }
    void Answer(Respond respond) {
        std::lock_guard lock(sync_);
        queuedResponses.push_back(std::move(respond));
    }
    std::vector<ReceivedRequest> TakeRequests() {
        std::lock_guard lock(sync_);
        // Empties the record, so the next call returns just the requests that arrive after this
        // one.
        return std::exchange(requests_, {});
    }
    std::string TakeMethods() {  // like TakeRequests(), but returns only the methods, each followed by a space
        std::string names;
        // Expects every recorded request to be readable; an undecipherable one has no method to
        // return.
        for (auto& request : TakeRequests()) names += wire::ReadRequest(request.text)->method + " ";
        return names;
    }

    static inline const std::string key = "0123456789abcdef0123456789ABCDEF";
    std::deque<Respond> queuedResponses;
    const std::vector<Subscription> pushes = RegisterPushHandlers();

private:
    std::mutex sync_;
    std::vector<ReceivedRequest> requests_;
};

}
