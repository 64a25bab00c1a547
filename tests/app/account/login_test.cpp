#include "app/game_test.h"
#include "foundation/json.h"
#include "native/system/system_bridge.h"
#include "network/client.h"
#include "support/loopback_server.h"
#include "wire/cipher.h"
#include "wire/envelope.h"

#include <map>
#include <mutex>
#include <set>

namespace velmorine {
namespace {

// Stands between the game and its server. Of each question that it has not seen, the first try gets no answer, and
// the second one is answered too late.
struct BadLine : LoopbackServer {
    explicit BadLine(const std::string& behind) {
        const size_t path = behind.find('/', behind.find("//") + 2);
        server.Post("/api", [=, this](const httplib::Request& request, httplib::Response& response) {
            const std::string vector = request.get_header_value(wire::HEADER_VECTOR);
            const auto question = wire::ReadRequest(*Cipher::decrypt(key, vector, request.body));
            const int time = question->clazz == "Platform" ? 3 : Count(question->method);  // the title has other tests
            if (time == 0) return void(response.status = 503);
            httplib::Headers headers;
            for (auto& [name, value] : request.headers)
                if (name != "Host" && name != "Content-Length" && name != "Content-Type") headers.emplace(name, value);
            httplib::Client http(behind.substr(0, path));
            const auto answer = http.Post(behind.substr(path), headers, request.body, "text/plain");
            if (answer) response.status = answer->status, response.set_content(answer->body, "text/plain");
            else response.status = 502;
        });
        Start();
    }
    int Count(const std::string& method) {
        const std::lock_guard lock(sync);
        return times[method]++;
    }
    std::map<std::string, int> Times() {
        const std::lock_guard lock(sync);
        return times;
    }

    const std::string key = SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER);
    std::mutex sync;
    std::map<std::string, int> times;
};

}

TEST_F(GameTest, SignsInOverALineThatFailsAtEachQuestion) {
    std::optional<BadLine> line;
    std::string account, behind;
    std::set<const NetworkHandler*> late;
    Startup::Load();
    const auto isIn = [&] { return SceneControl::IsCurrentScene(SCENE_TYPE::Title) && IsSeen("loadBase"); };
    for (int frame = 0; frame < 30'000 && !isIn(); ++frame) {
        player.Run();
        if (Client::endpoint.empty() || !SceneControl::IsCurrentScene(SCENE_TYPE::Title)) continue;
        if (!line) behind = Client::endpoint, line.emplace(behind);
        Client::endpoint = line->Url("/api");
        if (const auto call = NetworkHandler::lastCall.lock(); call && line->Times()[call->request.call.method] == 1)
            if (late.insert(call.get()).second) call->setTestLatency(30);
        if (!account.empty()) EXPECT_EQ(LoginControl::AccountCode.Get(), account) << "two accounts";
        account = LoginControl::AccountCode;
        if (frame % 30 == 0 && !player.Press("btnOk") && !player.Press("btnCancel")) player.Press("OnNewGame");
    }
    player.TakePicture("login_over_a_bad_line");
    ASSERT_TRUE(isIn()) << log.lines;
    EXPECT_FALSE(account.empty());
    for (const char* method : {"createAuthentication", "createAccount", "login", "getCardList", "getUnitList",
                               "getBenefitList", "regist", "getNoticePopupData"})
        EXPECT_GE(line->Times()[method], 2) << method;
}

}
