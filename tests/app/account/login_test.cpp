/*
 * Runs the sign-in through a local proxy that fails chosen requests and forwards the rest to the
 * real server. The fixture advances the game frame by frame, points it at the proxy while the
 * title scene is open, and presses whatever button is offered until the player is signed in. The
 * proxy counts calls and notes rejections that no popup followed, and the tests read these records
 * afterwards. The proxy handles requests on its own threads, so what it shares with the test is
 * locked or atomic.
 */
#include "app/game_test.h"
#include "native/system/system_bridge.h"
#include "network/client.h"
#include "shell/popup/message_popup.h"
#include "support/loopback_server.h"
#include "support/patient_client.h"
#include "wire/cipher.h"
#include "wire/envelope.h"

#include <map>
#include <mutex>
#include <set>

namespace velmorine {
namespace {

// A proxy between the game and its server. Tests choose which requests fail.
struct LoginProxy : LoopbackServer {
    using Fault = int;  // 0: none; negative: the server's error code; positive: an HTTP error
    using GetFault = std::function<Fault(const std::string& method, int earlierCalls)>;

    LoginProxy(const std::string& endpoint, GetFault getFault) {
        const size_t pathStart = endpoint.find('/', endpoint.find("//") + 2);
        // The handler outlives the constructor's reference parameters, so it captures copies of
        // the endpoint and of getFault.
        server.Post("/api", [=, this](const httplib::Request& request, httplib::Response& response) {
            const std::string iv = request.get_header_value(wire::HEADER_IV);
            const auto parsedRequest = wire::ReadRequest(*Cipher::decrypt(key, iv, request.body));
            // Requests for the server's time never fail here, as they have their own tests.
            const bool isTimeRequest = parsedRequest->clazz == "Platform";
            // Time requests bypass FaultFor, so they are neither counted nor taken for the request
            // that follows a rejection.
            const Fault fault = isTimeRequest ? 0 : FaultFor(parsedRequest->method, getFault);
            if (fault > 0) return void(response.status = fault);
            if (fault < 0) {
                const std::string rejection = wire::WriteResponse({.code = fault});
                // The rejection is encrypted with the key and the IV of the request, like a real
                // response, so that the game can read the error code in it.
                return response.set_content(*Cipher::encrypt(key, iv, rejection), "text/plain");
            }
            httplib::Headers headers;
            // The HTTP client sets these three headers itself for the forwarded request. The
            // others must be kept, among them the IV, without which the server couldn't decrypt
            // the body.
            for (auto& [name, value] : request.headers)
                if (name != "Host" && name != "Content-Length" && name != "Content-Type") headers.emplace(name, value);
            PatientClient http(endpoint.substr(0, pathStart));
            const auto serverResponse = http.Post(endpoint.substr(pathStart), headers, request.body, "text/plain");
            if (serverResponse)
                response.status = serverResponse->status, response.set_content(serverResponse->body, "text/plain");
            else response.status = 502;
        });
        Start();
    }
    // Stops the server before the members below are destroyed, because the handler uses them. The
    // base class's destructor would run too late for that.
    ~LoginProxy() { Stop(); }
    // Decides the fate of one request and updates the records under a single lock. A rejection
    // that is still pending when the next request arrives had no popup in between, so it counts as
    // silent. For example, if "createAccount" is rejected and "login" follows without a popup,
    // "createAccount" goes into silentRejections.
    Fault FaultFor(const std::string& method, const GetFault& getFault) {
        const std::lock_guard lock(sync);
        if (!pendingRejection.empty()) silentRejections.insert(pendingRejection);
        // The postfix increment passes the number of earlier calls, so getFault sees 0 for the
        // first call of a method and 1 for the second.
        const Fault fault = getFault(method, calls[method]++);
        pendingRejection = fault < 0 ? method : "";
        if (!fault && method == "createAuthentication") ++createdAccounts;
        return fault;
    }
    // Returns a copy made under the lock, which the caller can use while the server's threads go
    // on changing the original. Indexing a copied map with an unknown method gives 0 and leaves
    // the proxy's own map alone.
    template <class T> T Read(T LoginProxy::* member) {
        const std::lock_guard lock(sync);
        return this->*member;
    }
    void OnPopupShown() {
        const std::lock_guard lock(sync);
        pendingRejection.clear();
    }

    const std::string key = SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER);
    // Guards the fields below. The server's threads write them while the test's thread reads them.
    std::mutex sync;
    std::map<std::string, int> calls;
    int createdAccounts = 0;                 // number of accounts created on the server
    std::string pendingRejection;            // the last request's method if it was rejected, until a popup appears
    std::set<std::string> silentRejections;  // requests that the server rejected without a popup in the game
};

// Signs in a new player through a LoginProxy.
struct LoginTest : GameTest {
    // Runs at least one frame, and 60 more for each second: 0 gives 1 frame, 0.5 gives 31 and 1
    // gives 61. All tests here must advance the game through this method, because it also keeps
    // the proxy connected.
    void Run(double seconds = 0) {
        for (int frames = 1 + int(seconds * 60); frames > 0; --frames) {
            player.Run();
            const bool isTitle = SceneControl::IsCurrentScene(SCENE_TYPE::Title);
            if (Client::endpoint.empty() || !isTitle) continue;
            // This must come before the endpoint is overwritten below, or the proxy would forward
            // requests to itself. It is created once and keeps the real endpoint across restarts.
            if (!proxy) proxy.emplace(Client::endpoint, getFault);
            // Set in each frame, because a restart resets the endpoint.
            Client::endpoint = fmt::format("http://localhost:{}/api", proxy->port);
            if (Popup::Focused()) proxy->OnPopupShown();
        }
    }
    bool IsSignedIn() { return SceneControl::IsCurrentScene(SCENE_TYPE::Title) && IsVisible("loadBase"); }
    bool IsSignedOut() { return SceneControl::IsCurrentScene(SCENE_TYPE::Title) && IsVisible("mainBase"); }

    // Signs in despite the faults and checks what must hold in every test: one account, no half
    // signed-in state, and a repeated call for each listed request. `onFrame` runs after each
    // frame and lets a test interfere.
    void SignIn(const std::function<void()>& onFrame = [] {}) {
        Startup::Load();
        std::string account;
        for (int frame = 0; frame < 40'000 && !IsSignedIn(); ++frame) {
            Run();
            onFrame();
            // Compares with the previous frame's code, so once an account code exists, any change
            // of it fails here.
            if (!account.empty()) EXPECT_EQ(LoginControl::AccountCode.Get(), account) << "a second account was created";
            account = LoginControl::AccountCode;
            if (IsSignedOut())
                EXPECT_FALSE(LoginControl::IsLogined()) << "the sign-in failed, but the player counts as signed in";
            // Presses at most one button every 30 frames. The && chain stops at the first button
            // that could be pressed, so an open popup is answered before a new sign-in is started.
            if (frame % 30 == 0 && !player.Press("btnOk") && !player.Press("btnCancel")) player.Press("OnNewGame");
        }
        player.SaveScreenshot("login_over_a_bad_line");
        ASSERT_TRUE(IsSignedIn()) << log.lines;
        EXPECT_FALSE(account.empty());
        EXPECT_EQ(proxy->Read(&LoginProxy::createdAccounts), 1);
        // The tests fail the first call of each method, so a count of 2 or more shows that the
        // game has repeated the request.
        for (const char* method :
             {"createAuthentication", "createAccount", "login", "getCardList", "getUnitList", "getBenefitList",
              "regist", "getBuyCount", "getPopupStoreBuyCount", "getNoticePopupData"})
            EXPECT_GE(proxy->Read(&LoginProxy::calls)[method], 2) << method;
    }

    // Must be set before the first frame on the title scene, because the proxy copies it when it
    // is created.
    LoginProxy::GetFault getFault;
    std::optional<LoginProxy> proxy;
};

struct ListeningPartners : NoPartners {
    void Set(const std::string& property, const std::string& value) override { properties[property] = value; }
    std::map<std::string, std::string> properties;
};

}

// The first attempt of each request fails, and the response to the second one arrives after the timeout.
TEST_F(LoginTest, SucceedsIfEachRequestFailsAtFirst) {
    getFault = [](auto&, int earlierCalls) { return earlierCalls == 0 ? 503 : 0; };
    // The pointers only identify calls that were already delayed. They are never dereferenced, as
    // a call may be gone by then.
    std::set<const NetworkHandler*> delayedCalls;
    SignIn([&] {
        if (!proxy) return;
        // A count of 1 means that the proxy has failed the first attempt and hasn't received the
        // second yet. The insertion succeeds once per call, so the latency is set only once for
        // it.
        if (const auto call = NetworkHandler::lastCall.lock();
            call && proxy->Read(&LoginProxy::calls)[call->request.call.method] == 1)
            if (delayedCalls.insert(call.get()).second) call->setTestLatency(30);
    });
}

// The server first rejects each request with a code that the caller handles. Then it rejects some of them with an
// unexpected code, which restarts the game.
TEST_F(LoginTest, SucceedsIfServerRejectsEachRequestAtFirst) {
    static const std::set<std::string> failingMethods = {"createAuthentication", "createAccount", "login",
                                                         "getCardList"};
    // For example, "login" gets the handled code, then EXCEPT, and passes at the third call, while
    // "getUnitList" already passes at the second.
    getFault = [](const std::string& method, int earlierCalls) -> LoginProxy::Fault {
        if (earlierCalls == 0) return ResponseCode::NOT_EXIST_SHARD_INFOMATION;
        return earlierCalls == 1 && failingMethods.contains(method) ? ResponseCode::EXCEPT : 0;
    };
    SignIn();
    // The sets are compared as text, so a failure prints the names of the methods that were
    // rejected without a popup.
    EXPECT_EQ(testing::PrintToString(proxy->Read(&LoginProxy::silentRejections)), "{}");
}

TEST_F(LoginTest, ShowsWhySignInWasRejected) {
    using namespace ResponseCode;
    // The service takes ownership, and the raw pointer is kept to read the recorded properties.
    auto* statistics = new ListeningPartners;
    host::Service<host::Offerwall>().reset(statistics);
    const struct {
        const char* method;
        int code;
        const char* expectedMessage;
    } rejections[] = {
        {"createAuthentication", AUTH_INFO_CREATE_FAIL, "set up your account"},
        {"createAccount", DUPLICATE_NICKNAME, "has that name"},
        {"createAccount", BAD_WORD, "can't be used"},
        {"createAccount", AUTH_INFO_CREATE_FAIL, "set up your account"},
        {"createAccount", NOT_EXIST_AUTH_INFO, "doesn't know the account"},
        {"login", AUTH_PROVIDER_FAIL, "don't match"},
        {"login", NOT_EXIST_AUTH_INFO, "doesn't know the account"},
        {"login", NOT_EXIST_USER, "doesn't know the account"},
    };
    // The proxy's threads read these two while the test changes them. The proxy has its own copy
    // of getFault, but that copy refers to these variables, so each row of the table takes effect
    // without a new proxy.
    std::atomic<const char*> rejectedMethod = "";
    std::atomic<int> rejectionCode = 0;
    getFault = [&](const std::string& method, int) {
        return method == rejectedMethod.load() ? rejectionCode.load() : 0;
    };
    const auto runsUntil = [&](const std::function<bool()>& condition) {
        for (int frame = 0; frame < 3000 && !condition(); ++frame) Run();
        return condition();
    };
    std::string account;
    for (auto& [method, code, expectedMessage] : rejections) {
        SCOPED_TRACE(fmt::format("{} {}", method, code));
        rejectedMethod = method, rejectionCode = code;
        // The first row starts the game. The later ones begin on the title screen, where the
        // previous row has left the player signed out.
        if (proxy) EXPECT_TRUE(player.Press("OnNewGame"));
        else Startup::Load();
        // Hiding the intro gives the later check of "introBase" a meaning: it passes only if the
        // game shows the intro again after the rejection.
        if (auto* intro = player.scene.root.Find("introBase")) intro->SetActive(false);
        ASSERT_TRUE(runsUntil([] { return Popup::Focused(); })) << log.lines;
        Run(0.5);
        auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_NE(popup->MessageString().find(expectedMessage), std::string::npos) << popup->MessageString();
        for (int step = 0; step < 5 && !IsSignedOut(); ++step) {  // cancelling keeps the current account
            if (!player.Press("btnCancel")) player.Press("btnOk");
            Run(1);
        }
        ASSERT_TRUE(IsSignedOut()) << log.lines;
        EXPECT_TRUE(IsVisible("introBase"));
        EXPECT_FALSE(LoginControl::IsLogined());
        // Taking the value out leaves an empty one, so that a property set during one row can't
        // satisfy the next. Only the rows that get as far as "login" expect a language.
        const std::string language = std::exchange(statistics->properties["cohort 4"], "");
        EXPECT_EQ(language, method == std::string("login") ? "English" : "");
        if (!account.empty()) EXPECT_EQ(LoginControl::AccountCode.Get(), account);
        account = LoginControl::AccountCode;
    }
    // No method has an empty name, so nothing is rejected any more. The sign-in must now succeed
    // with the account that was kept through all rejections.
    rejectedMethod = "";
    EXPECT_TRUE(player.Press("OnNewGame"));
    EXPECT_TRUE(runsUntil([this] { return IsSignedIn(); })) << log.lines;
    EXPECT_EQ(LoginControl::AccountCode.Get(), account);
}

}
