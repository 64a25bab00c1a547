#pragma once
#include "host/object/scene.h"
#include "network/error_ui.h"
#include "shell/answer.h"
#include "support/game_server.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

namespace velmorine {

// Runs the client without screens, against a local server. Records error popups in `shownErrors`; `Press` closes them.
// To test real popups, use tests/support/served_ui.h.
class GameServerTest : public testing::Test, protected GameServer {
protected:
    GameServerTest() {
        ErrorUi::show = [this](ServerError error, const std::string& detail, std::function<void(bool)> closed) {
            shownErrors.push_back({error, detail}), popups_.push_back(std::move(closed));
        };
    }
    ~GameServerTest() {
        Close();
        ErrorUi::show = show_;
    }

    void Run(int frames = 4, double seconds = 0.1) {
        while (frames-- > 0) scene.RunFrame(seconds);
    }
    void Press(bool isOk) {  // closes the latest popup with OK or Cancel
        const auto closed = std::move(popups_.back());
        popups_.pop_back();
        closed(isOk);
    }
    template <class T> T ValueOf(velmorine::Answer<T> answer) {
        for (int i = 0; i < 100 && !answer.await_ready(); ++i) Run(1);
        return answer.await_ready() ? answer.await_resume() : T();
    }
    // When the call has ended, appends the response code to `responseCodes`, followed by "!" if the call failed.
    template <class C> void Await(C call, std::string& responseCodes) {
        scene.routines.Start([](C call, std::string* responseCodes) -> host::Routine {
            const auto reply = co_await call;
            *responseCodes += std::to_string(reply.code) + (reply.isSucceed ? " " : "! ");
        }(std::move(call), &responseCodes));
    }

    std::vector<std::pair<ServerError, std::string>> shownErrors;
    const LogListener log;
    host::Scene scene;

private:
    std::vector<std::function<void(bool)>> popups_;
    const ErrorUi::Show show_ = ErrorUi::show;
};

}
