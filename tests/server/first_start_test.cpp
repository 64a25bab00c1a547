/*
 * Runs the client against its built-in server from the first connection to a finished song, and
 * checks which server addresses count as local. The fixture opens the system parts, and the main
 * test then opens the network and the assets in this order, driving frames with RunUntil() until
 * each is ready. PlayASong() registers, signs in and plays as a coroutine on the same frames. Much
 * of the state is static, so both the fixture and the address test reset it.
 */
#include "app/servers.h"
#include "engine_ext/remote/www_file.h"
#include "host/device/device.h"
#include "masterdata/asset_control.h"
#include "masterdata/contents_registry.h"
#include "masterdata/player/user_control.h"
#include "masterdata/register.h"
#include "masterdata/tables/artists.h"
#include "native/system/system_bridge.h"
#include "network/call.h"
#include "network/command/account.h"
#include "network/command/game.h"
#include "network/network_control.h"
#include "network/push.h"
#include "shell/popup/popup.h"
#include "shell/shell_test.h"
#include "support/patience.h"

namespace velmorine {

// A newly installed game that uses its built-in server.
struct FirstStartTest : ShellTest {
    FirstStartTest() {
        host::Web::maxWait = timeoutSeconds;
        QVNative::Setup(), SystemBridge::Open();
        RegisterMasterdata();
    }
    // These values are static and would carry over to later tests in the same process. The members
    // are destroyed after this body, so the servers still exist while the controls close.
    ~FirstStartTest() override {
        UserControl::Close(), AssetControl::Close(), NetworkControl::Close();
        ContentsRegistry::contents.clear();
        WWWFile::Terminate();
        NetworkControl::ManifestAddress.clear();
        host::Web::maxWait = 0;
    }
    // Gives up after 3000 frames without reporting a failure, so callers must check the result
    // themselves. Popups are confirmed on the way, since nobody else would press their button.
    void RunUntil(std::function<bool()> condition) {
        for (int frame = 0; frame < 3000 && !condition(); ++frame) {
            if (Popup::IsShown()) player.Run(1), player.Press("btnOk");
            player.Run();
        }
    }

    const Servers servers;
    const LogListener log;
    const std::vector<Subscription> pushes = RegisterPushHandlers();
};

// Each co_await resumes once the reply has arrived. Both pointers must stay valid until then.
// `result` is assigned last, so a reward in it tells the caller that the whole sequence is
// finished.
static host::Routine PlayASong(network::Player* player, ProvideWithExtraExp* result) {
    const auto me = (co_await AccountCommand::createAuthentication()).result;
    // The credentials come from the reply above. The account must be created with them before the
    // login can use them.
    co_await AccountCommand::createAccount(me.provider, me.userID, me.localPassword, Language::Korean, Device::ANDROID,
                                           true);
    const auto login =
        co_await AccountCommand::login(me.provider, me.userID, me.localPassword, Device::ANDROID, true, "");
    UserControl::Open(*player = login.result.user);
    const auto start = co_await GameCommand::stageStart(1, Difficult::EASY, -1);
    *result = (co_await GameCommand::stageComplete(start.result, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]")).result;
}

// Without a network connection, the game can still reach a server on the same device.
TEST(Servers, AreRecognisedOnTheSameDevice) {
    for (auto [address, isLocal] : std::map<std::string, bool>{{"http://localhost:8080", true},
                                                               {"http://LocalHost/", true},
                                                               {"http://127.1.2.3/", true},
                                                               {"http://[::1]:80/", true},
                                                               {"https://localhost.example.com/", false},
                                                               {"http://127.0.0.1.example.com/", false},
                                                               {"http://192.168.1.27:8080/", false}}) {
        // Must be set before the constructor of Servers runs, which determines hasLocalServer.
        setenv("VELMORINE_SERVER", address.c_str(), 1);
        const Servers servers;
        EXPECT_EQ(host::Device::hasLocalServer, isLocal) << address;
    }
    unsetenv("VELMORINE_SERVER");
    host::Device::hasLocalServer = false;
    NetworkControl::ManifestAddress.clear();
}

TEST_F(FirstStartTest, DownloadsContentSignsInAndPlaysASong) {
    NetworkControl::Open();
    RunUntil([] { return NetworkControl::IsDone; });
    ASSERT_EQ(NetworkControl::State, ServerState::Online) << log.lines;

    AssetControl::Open(false);
    using enum AssetControl::STATE;
    // States beyond Done end the wait too, so the assertion below must check for Done itself.
    RunUntil([] { return AssetControl::State >= Done; });
    ASSERT_EQ(AssetControl::State, Done) << log.lines << AssetControl::ErrorMessage;
    EXPECT_GE(ArtistDataWrapper::Map().size(), 5);
    EXPECT_EQ(log.lines, "");

    network::Player player;
    ProvideWithExtraExp result;
    // `this->player` is the fixture's player that runs the frames. The local variable of the same
    // name hides it.
    this->player.scene.routines.Start(PlayASong(&player, &result));
    RunUntil([&] { return !result.reward.empty(); });
    EXPECT_EQ(result.reward.size(), 2);
    EXPECT_EQ(UserControl::ObjectId(), player.objectId);
}

}
