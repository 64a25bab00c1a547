/*
 * Checks how the client finds its server and notices that its clock is off. A local HTTP server
 * delivers the manifest, `NetworkControl::Open` evaluates it, and the tests then look at the
 * resulting state, the error texts, the recorded popups and the requests sent. Answers of the API
 * have to be queued with `Answer` before the client asks for them. Preferences, clock, device
 * overrides and the fields of `NetworkControl` and `Client` are shared by the whole process, so
 * the fixture sets up a known start for each test.
 */
#include "network/network_control.h"

#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/preferences.h"
#include "host/device/device.h"
#include "network/game_server.h"
#include "records/entity/rankings.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"
#include "shell/time_control.h"

#include <nlohmann/json.hpp>

namespace velmorine {

class NetworkControlTest : public GameServerTest {
protected:
    NetworkControlTest() {
        // Starts from empty preferences, so that nothing stored by an earlier test or run is read.
        Preferences::DeleteAll();
        host::Clock::UseManualTime();
        // Pretends to be online, as the test machine may not be.
        host::Device::testOverrides.network = host::Device::Network::Local;
        // Reads `manifest` anew on each request, so a test can change the text between two calls
        // to `Open`. An empty text stands for a missing manifest.
        server.Get("/live/manifest/1.2.11.json", [this](auto&, auto& response) {
            if (manifest.empty()) response.status = 404;
            else response.set_content(manifest, "application/json");
        });
        NetworkControl::ManifestAddress = Url("/");
        Client::isCryption = false;
    }
    // Runs before the base destructor, so `NetworkControl` and `WWWFile` shut down while the local
    // server and the recording `ErrorUi::show` are still in place.
    ~NetworkControlTest() {
        host::Device::testOverrides = {};
        NetworkControl::Close();
        WWWFile::Terminate();
    }

    // Returns a manifest with these changes applied. Null removes an entry.
    std::string CreateManifest(const nlohmann::json& changes = {}) {
        nlohmann::json entries = {{"permit", ""}, {"not", ""},     {"api", Url("/api")}, {"ios", "1.0"},
                                  {"aos", "1.2"}, {"cry", "True"}, {"biv", "basic"},     {"webnotice", "news"}};
        // Each address is the same as its key, so a check on the value also shows which entry it
        // was read from.
        for (auto name : {"trm_kr", "trm_en", "trm_jp", "pri_kr", "pri_en", "pri_jp"}) entries[name] = name;
        // Without an argument, `changes` is a null value. `merge_patch` would replace all entries
        // by a patch that isn't an object, hence the check.
        if (changes.is_object()) entries.merge_patch(changes);
        return entries.dump();
    }
    void Open(const std::string& text) {
        manifest = text;
        NetworkControl::Open();
        // Downloads advance in `WWWFile::Update` and coroutines in the scene's frames, so the two
        // have to alternate. The 20 rounds of 0.1 s give the check 2 s of scene time.
        for (int i = 0; i < 20; ++i) WWWFile::Update(), Run(1);
    }

    std::string manifest;
};

TEST_F(NetworkControlTest, DeterminesServerState) {
    const std::string time = R"({"code":1000,"result":1717243200000})", address = R"({"code":1000,"result":"1.2.3.4"})";
    const struct {
        nlohmann::json changes;
        std::vector<std::string> answers;
        ServerState state;
    } cases[] = {
        {{}, {time}, ServerState::Online},
        {{{"aos", "1.3"}}, {time}, ServerState::Updated},
        {{{"not", "none"}}, {time}, ServerState::Online},
        {{{"not", "없음"}}, {time}, ServerState::Online},
        {{{"not", "http://notice"}}, {time}, ServerState::Maintenance},
        {{{"not", "http://notice"}, {"permit", "5.5.5.5,1.2.3.4"}}, {address, time}, ServerState::Online},
        {{{"not", "http://notice"}, {"permit", "11.2.3.4 1.2.3.45"}}, {address, time}, ServerState::Maintenance},
        {{{"not", "http://notice"}, {"permit", "1.2.3.4"}}, {R"({"code":1000})", time}, ServerState::Maintenance},
        {{}, {R"({"code":-1008})"}, ServerState::Maintenance},
        {{}, {R"({"code":-2003})"}, ServerState::Updated},
        {{}, {R"({"code":-5})"}, ServerState::Error},
        {{}, {"no envelope"}, ServerState::Error},
        {{}, {R"({"code":1000,"result":"soon"})"}, ServerState::Error},
        {{{"api", "http://127.0.0.1:1/"}}, {}, ServerState::Failed},
    };
    for (auto& [changes, texts, state] : cases) {
        for (auto& text : texts) Answer(text);
        Open(CreateManifest(changes));
        EXPECT_TRUE(NetworkControl::IsDone) << changes;
        EXPECT_EQ(NetworkControl::State, state) << changes;
        EXPECT_EQ(NetworkControl::ServerAddressCheckError + NetworkControl::ServerAddressCheckExcept, "") << changes;
        EXPECT_TRUE(shownErrors.empty()) << changes;
        // Drops answers that the client didn't ask for. They would otherwise be given to the next
        // case and shift its own answers.
        queuedResponses.clear();
    }
}

// Nothing is queued with `Answer`, because the check has to end at the manifest. Even then it must
// count as done, with the state Failed and no popup.
TEST_F(NetworkControlTest, FailsWithoutValidManifest) {
    const std::tuple<std::string, std::string, std::string> cases[] = {
        {"[]", "except", "not a JSON object"},
        {"{", "except", "not a JSON object"},
        {CreateManifest({{"permit", nullptr}}), "except", "permit"},
        {CreateManifest({{"cry", "yes"}}), "except", "cry"},
        {CreateManifest({{"aos", "new"}}), "except", "aos"},
        {"", "HTTP error 404", ""},
    };
    for (auto& [text, error, except] : cases) {
        Open(text);
        EXPECT_EQ(NetworkControl::ServerAddressCheckError, error) << text;
        const std::string& details = NetworkControl::ServerAddressCheckExcept;
        // An empty `except` needs its own branch, since an empty string is found in any text. It
        // requires the details to be empty too.
        EXPECT_TRUE(except.empty() ? details.empty() : details.find(except) != details.npos) << text << ": " << details;
        EXPECT_TRUE(NetworkControl::IsDone) << text;
        EXPECT_EQ(NetworkControl::State, ServerState::Failed) << text;
        EXPECT_TRUE(shownErrors.empty()) << text;
    }
}

TEST_F(NetworkControlTest, ReadsManifest) {
    // Has to be set before reading, because the language becomes part of the notice address.
    LocaleControl::SetLanguageBuiltInType(Language::Korean);
    const auto result = Manifest::Read(CreateManifest({{"not", "http://XXXXXX/XXXOSXXX"},
                                                       {"tbuc", 3},
                                                       {"tbu", "movie{0}"},
                                                       {"furl_kr", "refund"},
                                                       {"tpv", "7"},
                                                       {"dtmv", "x" + host::Device::ModelName() + "%other"}}));
    ASSERT_TRUE(result);
    // With Korean chosen, XXXXXX has become "ko" and XXXOSXXX has become "a".
    EXPECT_EQ(result->NoticeAddress, "http://ko/a");
    // `tbuc` is the number of addresses and {0} the place of the index, so 3 gives movie0 to
    // movie2. The number is capped at 100, as the check with 2'000'000'000 shows.
    EXPECT_EQ(result->TitleBackgoundUrl, (std::vector<std::string>{"movie0", "movie1", "movie2"}));
    EXPECT_EQ(result->RefundAddress + std::to_string(result->FinalTermsAndPolicyVersion), "refund7");
    EXPECT_EQ(result->TermsAdress[2] + result->PolicyAddress[0], "trm_jppri_kr");
    // `dtmv` lists, separated by %, the device models without a title movie. Only a whole name
    // counts: "x" in front of the model name leaves the movie on, the exact name as the second
    // entry turns it off.
    EXPECT_TRUE(result->enableTitleMovie && result->isCryption);
    EXPECT_FALSE(Manifest::Read(CreateManifest({{"dtmv", "other%" + host::Device::ModelName()}}))->enableTitleMovie);
    EXPECT_EQ(Manifest::Read(CreateManifest({{"tbuc", 2'000'000'000}}))->TitleBackgoundUrl.size(), 100u);
    const auto entries = nlohmann::json::parse(CreateManifest({{"tpv", 1}, {"tbu", ""}}));
    for (auto& [name, value] : entries.items()) {
        auto changedEntries = entries;
        // Here null stays in the text as a value, as no patch is applied. It makes the manifest
        // invalid for each entry except `not` and `cry`, even for `tpv` and `tbu`, which the
        // manifests just above leave out without harm.
        changedEntries[name] = nullptr;
        EXPECT_EQ(Manifest::Read(changedEntries.dump()).has_value(), name != "not" && name != "cry") << name;
    }
}

TEST_F(NetworkControlTest, KeepsServerType) {
    // The type is the part of the host name between the hyphen and the next dot:
    // "api-qa.example.com" gives "qa". Loopback hosts give "localhost" without their port.
    const std::pair<const char*, const char*> types[] = {{"https://api-qa.example.com/v1", "qa"},
                                                         {"http://game_live-2.example.com", "2"},
                                                         {"http://localhost:80/", "localhost"},
                                                         {"http://127.1.2.3:80/", "localhost"},
                                                         {"", ""}};
    for (auto [address, type] : types) EXPECT_EQ(NetworkControl::GetServerType(address), type);

    Client::endpoint = "http://api-live.example.com";
    NetworkControl::StoreServerType();
    Client::endpoint = "http://api-qa.example.com";
    NetworkControl::StoreServerType();  // ignored: the first type stays stored
    int restarts = 0;
    Restart::begin = [&] { ++restarts, Restart::Complete(); };
    // The stored type is "live" but this manifest leads to "qa", so the check stops at a popup and
    // isn't done until that is answered. OK then restarts the client once.
    Open(CreateManifest({{"api", "http://api-qa.example.com"}}));
    ASSERT_EQ(shownErrors.size(), 1u);
    EXPECT_EQ(shownErrors[0].first, ServerError::WRONG_SERVER);
    EXPECT_FALSE(NetworkControl::IsDone);
    Press(true);
    EXPECT_EQ(restarts, 1);
    // The function refers to the local `restarts`, so it must not outlive this test.
    Restart::begin = {};
}

// The system clock jumps if the machine has slept or the player has changed the time.
TEST_F(NetworkControlTest, DetectsClockJumpsOnce) {
    const std::string time = R"({"code":1000,"result":1717243200000})";
    // Runs ten rounds and returns the names of the methods requested since the last call, or an
    // empty string if there were none.
    const auto updateAndListRequests = [this] {
        for (int i = 0; i < 10; ++i) {
            TimeControl::Update(), NetworkControl::Update(), Run(1);
            EXPECT_GE(TimeControl::CurrentTimeMs(), 1717243200000) << "must never be earlier than the server's time";
        }
        return TakeMethods();
    };
    Answer(time);
    Open(CreateManifest());
    ASSERT_TRUE(NetworkControl::IsValid());
    // Discards the requests made while opening, so that the lists below contain only later ones.
    TakeRequests();
    EXPECT_EQ(updateAndListRequests(), "");

    // Keeps the clock running, but 12'000 ahead. The previous function is captured by value,
    // because a lambda that read `wallTime` when called would call itself.
    host::Clock::wallTime = [previousFunction = host::Clock::wallTime] { return previousFunction() + 12'000; };
    EXPECT_EQ(updateAndListRequests(), "");  // no request, because no player has signed in
    // Static, so that the lambda below can return its address without a capture.
    static const UserEntity me;
    const auto previousFunction = std::exchange(SignedInUser, [] { return &me; });
    SceneControl::Register<Scene>(SCENE_TYPE::Ingame);
    SceneControl::Open();
    SceneControl::OpenScene(SCENE_TYPE::Ingame);
    EXPECT_EQ(updateAndListRequests(), "");  // no request during a song
    SceneControl::Close();
    host::Device::testOverrides.network = host::Device::Network::None;
    EXPECT_EQ(updateAndListRequests(), "");
    // The jump is not forgotten while there is no player, a song is open or the network is off.
    // The request goes out as soon as none of these holds it back.
    host::Device::testOverrides.network = host::Device::Network::Local;
    EXPECT_EQ(updateAndListRequests(), "getTimestamp ");  // the response contains no time

    // This answer stays queued at first: after one request `Update` doesn't ask again, although
    // the response was of no use. `CheckTimeSync` returns true and repeats the request while the
    // time is still missing, and returns false once it has arrived.
    Answer(time);
    EXPECT_EQ(updateAndListRequests(), "");
    EXPECT_TRUE(NetworkControl::CheckTimeSync());  // called when a scene opens: retries the request
    EXPECT_EQ(updateAndListRequests(), "getTimestamp ");
    EXPECT_FALSE(NetworkControl::CheckTimeSync());
    SignedInUser = previousFunction, host::Device::testOverrides = {};
}

}
