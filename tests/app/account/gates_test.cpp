#include "app/account/newcomer.h"
#include "foundation/json.h"
#include "shell/popup/message_popup.h"
#include "support/loopback_server.h"
#include "support/patient_client.h"

#include <nlohmann/json.hpp>

namespace velmorine {
namespace {

// A proxy for the game's own server that changes values in the server's manifest.
struct ServedManifest : LoopbackServer {
    explicit ServedManifest(nlohmann::json changes) : realAddress(NetworkControl::ManifestAddress) {
        server.Get("/.*", [=, this](const httplib::Request& request, httplib::Response& response) {
            if (isBroken && request.path.find("/asset/") != std::string::npos) return void(response.status = 502);
            PatientClient http(realAddress.substr(0, realAddress.size() - 1));
            const auto answer = http.Get(request.target);
            if (!answer) return void(response.status = 502);
            response.status = answer->status, response.body = answer->body;
            if (request.path.find("/manifest/") == std::string::npos) return;
            auto manifest = nlohmann::json::parse(answer->body);
            manifest.update(changes);
            response.body = manifest.dump();
        });
        Start();
        NetworkControl::ManifestAddress = Url("/");
    }
    ~ServedManifest() { NetworkControl::ManifestAddress = realAddress, Stop(); }
    const std::string realAddress;
    std::atomic<bool> isBroken = false;  // if true, requests for tables fail
};

}

enum Then { Restarts, Quits, Enters };

TEST_F(GameTest, TitleScreenShowsNoticesBeforeSignIn) {
    using Device = host::Device;
    const struct {
        const char* what;
        nlohmann::json manifest;
        Device::TestOverrides device;
        const char *popup, *messagePart, *button;
        Then then;
        const char* opened = "";  // part of the URL that should open
    } gates[] = {
        {"closed permanently",
         {{"furl_jp", "https://refund.example/XXXUSERCODEXXX/XXXdiamondXXX/XXXdiamondXXX"}},
         {},
         "Popup_Refund",
         "",
         "btnClose",
         Restarts,
         "/0/0"},
        {"maintenance",
         {{"not", "https://notice.example/"}},
         {},
         "Popup_Exception_1Btn",
         "stage ready",
         "btnOk",
         Quits,
         "notice.example"},
        {"an outdated game",
         {{"aos", "99.0.0"}, {"ios", "99.0.0"}},
         {},
         "Popup_Exception_1Btn",
         "latest version",
         "btnOk",
         Quits},
        {"new terms", {{"tpv", "2000"}}, {}, "Popup_TermsAndPolicy", "", "", Enters},
        {"mobile data, declined",
         {},
         {.network = Device::Network::Mobile},
         "Popup_Exception_2Btn",
         "mobile data",
         "btnCancel",
         Quits},
        {"mobile data, accepted",
         {},
         {.network = Device::Network::Mobile},
         "Popup_Exception_2Btn",
         "mobile data",
         "btnOk",
         Enters},
        {"no disk space", {}, {.freeMegabytes = 0}, "Popup_Exception_1Btn", "free space", "btnOk", Quits},
    };
    std::string opened;
    Device::onOpenUrl = [&](const std::string& url) { opened = url; };
    Newcomer player{*this};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& gate : gates) {
        SCOPED_TRACE(gate.what);
        std::optional<ServedManifest> served;
        if (!gate.manifest.is_null()) served.emplace(gate.manifest);
        Device::testOverrides = gate.device;
        if (gate.manifest.is_null()) std::filesystem::remove_all(Folders::persistent + "qv");  // forces a full download
        ASSERT_TRUE(Until([] { return !Restart::IsRestarting; }));
        opened.clear();
        Restart::Open();
        this->player.Run(0.5);
        ASSERT_TRUE(Until([] { return Popup::Focused(); })) << log.lines;
        this->player.Run(0.5);
        this->player.SaveScreenshot(std::string("gate_") + gate.what);
        auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_EQ(popup->object().name, gate.popup);
        EXPECT_NE(popup->MessageString().find(gate.messagePart), std::string::npos) << popup->MessageString();
        if (*gate.button) EXPECT_TRUE(this->player.Press(gate.button));
        this->player.Run(1);
        if (gate.then == Restarts) EXPECT_TRUE(Until([] { return Restart::IsRestarting; }));
        if (gate.then == Quits) EXPECT_TRUE(Until([] { return Device::mustQuit; }));
        if (gate.then == Enters) player.GoUntil("title");
        EXPECT_EQ(UserControl::IsOpened(), gate.then == Enters) << log.lines;
        EXPECT_NE(opened.find(gate.opened), std::string::npos) << opened;
        Device::testOverrides = {}, Device::mustQuit = false;
    }
    EXPECT_EQ(LoginControl::TermsAndPolicyVersion, 2000);
    Device::onOpenUrl = {};
}

TEST_F(GameTest, TitleScreenShowsDownloadProgressAndErrors) {
    Newcomer newcomer{*this};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ServedManifest served(nlohmann::json::object());
    served.isBroken = true;
    std::filesystem::remove_all(Folders::persistent + "qv");  // forces a full download
    Restart::Open();
    for (const bool isLast : {false, false, true}) {
        ASSERT_TRUE(Until([] { return !Popup::Focused(); }));
        bool isTold = false;
        ASSERT_TRUE(Until([&] {
            isTold |= IsSeen("prepareText") && player.Read("prepareText").ends_with('%') &&
                      player.scene.root.Find("tip")->visible;
            return Popup::Focused();
        })) << log.lines;
        EXPECT_TRUE(isTold);
        player.Run(0.5);
        const auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_EQ(popup->MessageString(), LocaleControl::GetString(19, LocaleType::Message, 0));
        EXPECT_FALSE(popup->MessageString().empty());
        served.isBroken = !isLast;
        EXPECT_TRUE(player.Press("btnOk"));
    }
    newcomer.GoUntil("lobby");
    EXPECT_TRUE(UserControl::IsOpened()) << log.lines;
}

}
