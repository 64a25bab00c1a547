#pragma once
#include "host/object/scene.h"
#include "native/system/system_bridge.h"
#include "network/api_except_control.h"
#include "network/error_ui.h"
#include "network/push.h"
#include "support/log_listener.h"
#include "support/loopback_server.h"
#include "wire/cipher.h"

#include <gtest/gtest.h>

#include <deque>
#include <mutex>

namespace velmorine {

// A game that talks to a server on this machine, which says what the test wants. What the player would be told is noted
// in `told`, and he answers with `Press`.
class GameServerTest : public testing::Test, protected LoopbackServer {
protected:
    using Respond = std::function<void(const httplib::Request& request, httplib::Response& response)>;
    struct Asked {
        std::string text, vector, token, assetVersion, assetIgnore;
    };

    GameServerTest() {
        QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key), QVNative::Setup(), SystemBridge::Open();
        server.Post("/api", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string vector = request.get_header_value(wire::HEADER_VECTOR);
            Respond respond;
            {
                std::lock_guard lock(sync_);
                asked_.push_back({Cipher::decrypt(key, vector, request.body).value_or("undecipherable"), vector,
                                  request.get_header_value(wire::HEADER_ACCESS_TOKEN),
                                  request.get_header_value(wire::HEADER_ASSET_VERSION),
                                  request.get_header_value(wire::HEADER_ASSET_IGNORE)});
                if (!answers.empty()) respond = std::move(answers.front()), answers.pop_front();
            }
            if (respond) respond(request, response);
            else response.set_content(Body(request, R"({"code":1000,"result":null,"invoke":[]})"), "text/plain");
        });
        Start();
        Client::endpoint = Url("/api"), Client::isCryption = true;
        ErrorUi::show = [this](ServerTrouble what, const std::string& detail, std::function<void(bool)> closed) {
            told.push_back({what, detail}), popups_.push_back(std::move(closed));
        };
        ApiExceptControl::Open();
    }
    ~GameServerTest() {
        Client::stopAll();
        ApiExceptControl::Close();
        ErrorUi::show = show_;
        Client::endpoint.clear(), Client::accessToken.clear(), Client::userObjectId.reset(), Client::sessionId = 0;
        Stop();
    }

    static std::string Body(const httplib::Request& request, const std::string& text) {
        return *Cipher::encrypt(key, request.get_header_value(wire::HEADER_VECTOR), text);
    }
    void Answer(const std::string& text) {  // to the next question that has no answer yet
        Answer([text](auto& request, auto& response) { response.set_content(Body(request, text), "text/plain"); });
    }
    void Answer(Respond respond) {
        std::lock_guard lock(sync_);
        answers.push_back(std::move(respond));
    }
    std::vector<Asked> WasAsked() {
        std::lock_guard lock(sync_);
        return std::exchange(asked_, {});
    }
    std::string Methods() {  // that the server was asked for
        std::string names;
        for (auto& asked : WasAsked()) names += wire::ReadRequest(asked.text)->method + " ";
        return names;
    }

    void Run(int frames = 4, double seconds = 0.1) {
        while (frames-- > 0) scene.Frame(seconds);
    }
    void Press(bool isOk) {  // in the popup on top
        const auto closed = std::move(popups_.back());
        popups_.pop_back();
        closed(isOk);
    }
    // Waits for a call, and notes how it went.
    template <class C> void Await(C call, std::string& heard) {
        scene.routines.Start([](C call, std::string* heard) -> host::Routine {
            const auto reply = co_await call;
            *heard += std::to_string(reply.code) + (reply.isSucceed ? " " : "! ");
        }(std::move(call), &heard));
    }

    static inline const std::string key = "0123456789abcdef0123456789ABCDEF";
    std::deque<Respond> answers;
    std::vector<std::pair<ServerTrouble, std::string>> told;
    const LogListener log;
    host::Scene scene;
    const std::vector<Subscription> pushes = ListenForCommands();

private:
    std::mutex sync_;
    std::vector<Asked> asked_;
    std::vector<std::function<void(bool)>> popups_;
    const ErrorUi::Show show_ = ErrorUi::show;
};

}
