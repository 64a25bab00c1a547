/*
 * Checks what the player meets on the way to the title screen: notices caused by the server's
 * manifest or the device, and errors during the download. ServedManifest puts itself between the
 * game and its server by replacing the manifest address, and passes on the answers with the
 * requested changes. Both tests first reach the title screen normally, then restart the game under
 * the changed conditions. Device overrides and the manifest address are global, so they have to be
 * reset after use.
 */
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
    // Saves the real address before the body replaces it with the proxy's own. The handler holds a
    // copy of `changes`, since it runs long after the constructor has returned.
    explicit ServedManifest(nlohmann::json changes) : realAddress(NetworkControl::ManifestAddress) {
        server.Get("/.*", [=, this](const httplib::Request& request, httplib::Response& response) {
            if (isBroken && request.path.find("/asset/") != std::string::npos) return void(response.status = 502);
            // Drops the slash at the end of the address, because request.target begins with one.
            PatientClient http(realAddress.substr(0, realAddress.size() - 1));
            const auto answer = http.Get(request.target);
            if (!answer) return void(response.status = 502);
            response.status = answer->status, response.body = answer->body;
            if (request.path.find("/manifest/") == std::string::npos) return;
            auto manifest = nlohmann::json::parse(answer->body);
            // Replaces members of the same name, adds new ones and keeps the rest. An empty object
            // changes nothing.
            manifest.update(changes);
            response.body = manifest.dump();
        });
        Start();
        NetworkControl::ManifestAddress = Url("/");
    }
    // The server stops before the members are destroyed, because its handler uses them.
    ~ServedManifest() { NetworkControl::ManifestAddress = realAddress, Stop(); }
    const std::string realAddress;
    // Atomic because the test changes it while the server's threads read it.
    std::atomic<bool> isBroken = false;  // if true, requests for tables fail
};

}

// What must happen after the notice has been answered.
enum Outcome { Restarts, Quits, Enters };

TEST_F(GameTest, TitleScreenShowsNoticesBeforeSignIn) {
    using Device = host::Device;
    // A null manifest means that the game talks to its server directly. In the first case, both
    // diamond placeholders in the URL become 0, hence "/0/0". An empty messagePart or
    // expectedUrlPart would match any text.
    const struct {
        const char* description;
        nlohmann::json manifest;
        Device::TestOverrides device;
        const char *popup, *messagePart, *button;
        Outcome outcome;
        const char* expectedUrlPart = "";  // part of the URL that should open
    } notices[] = {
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
    std::string openedUrl;
    Device::onOpenUrl = [&](const std::string& url) { openedUrl = url; };
    Newcomer newcomer{*this};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    for (auto& notice : notices) {
        SCOPED_TRACE(notice.description);
        // Lives for one pass, so the real address is back before the next case.
        std::optional<ServedManifest> servedManifest;
        if (!notice.manifest.is_null()) servedManifest.emplace(notice.manifest);
        Device::testOverrides = notice.device;
        if (notice.manifest.is_null())
            std::filesystem::remove_all(Folders::persistent + "qv");  // forces a full download
        // The previous case may have ended with a restart that is still running.
        ASSERT_TRUE(Until([] { return !Restart::IsRestarting; }));
        openedUrl.clear();
        Restart::Open();
        player.Run(0.5);
        ASSERT_TRUE(Until([] { return Popup::Focused(); })) << log.lines;
        player.Run(0.5);
        player.SaveScreenshot(std::string("gate_") + notice.description);
        auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_EQ(popup->object().name, notice.popup);
        EXPECT_NE(popup->MessageString().find(notice.messagePart), std::string::npos) << popup->MessageString();
        // If the case names no button, the popup is left to GoUntil below.
        if (*notice.button) EXPECT_TRUE(player.Press(notice.button));
        player.Run(1);
        if (notice.outcome == Restarts) EXPECT_TRUE(Until([] { return Restart::IsRestarting; }));
        if (notice.outcome == Quits) EXPECT_TRUE(Until([] { return Device::mustQuit; }));
        if (notice.outcome == Enters) newcomer.GoUntil("title");
        EXPECT_EQ(UserControl::IsOpened(), notice.outcome == Enters) << log.lines;
        EXPECT_NE(openedUrl.find(notice.expectedUrlPart), std::string::npos) << openedUrl;
        // If mustQuit stayed true, the next case that expects the game to quit would pass at once.
        Device::testOverrides = {}, Device::mustQuit = false;
    }
    // Stored when the player accepted the new terms, whose manifest has "tpv" set to "2000".
    EXPECT_EQ(LoginControl::TermsAndPolicyVersion, 2000);
    // The handler refers to a local variable of this test, so it must not outlive it.
    Device::onOpenUrl = {};
}

TEST_F(GameTest, TitleScreenShowsDownloadProgressAndErrors) {
    Newcomer newcomer{*this};
    Startup::Load();
    ASSERT_TRUE(ReachesTitle());
    ServedManifest servedManifest(nlohmann::json::object());
    servedManifest.isBroken = true;
    std::filesystem::remove_all(Folders::persistent + "qv");  // forces a full download
    Restart::Open();
    // The download breaks three times. The first two presses on btnOk lead to another error, and
    // the third to a working download.
    for (const bool isLast : {false, false, true}) {
        // Waits for the previous popup to close, which would otherwise end the next wait
        // immediately.
        ASSERT_TRUE(Until([] { return !Popup::Focused(); }));
        bool isProgressShown = false;
        ASSERT_TRUE(Until([&] {
            // Collected over all polls, because the progress may be hidden again by the time the
            // popup appears.
            isProgressShown |= IsVisible("prepareText") && player.Read("prepareText").ends_with('%') &&
                               player.scene.root.Find("tip")->visible;
            return Popup::Focused();
        })) << log.lines;
        EXPECT_TRUE(isProgressShown);
        player.Run(0.5);
        const auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        ASSERT_TRUE(popup);
        EXPECT_EQ(popup->MessageString(), LocaleControl::GetString(19, LocaleType::Message, 0));
        // The comparison above would also hold if both texts were empty.
        EXPECT_FALSE(popup->MessageString().empty());
        // Set before the press, because pressing the button starts the next attempt.
        servedManifest.isBroken = !isLast;
        EXPECT_TRUE(player.Press("btnOk"));
    }
    newcomer.GoUntil("lobby");
    EXPECT_TRUE(UserControl::IsOpened()) << log.lines;
}

}
