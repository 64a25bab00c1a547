#include "host/device/device.h"

#include "host/object/scene.h"
#include "host/services/offerwall.h"
#include "host/services/social.h"
#include "host/services/web_view.h"
#include "support/log_listener.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace velmorine::host {

TEST(Device, OpensOnlyPagesAndMail) {
    const LogListener log;
    std::string opened;
    Device::opener = [&](const std::string& url) { opened += url + " "; };
    for (auto url : {"https://a.example/?b=c", "file:///etc/passwd", "mailto:help@a.example", "javascript:alert(1)",
                     "-h", "", "http"})
        Device::OpenAddress(url);
    Device::opener = {};
    EXPECT_EQ(opened, "https://a.example/?b=c mailto:help@a.example ");
}

TEST(Device, StaysTheSameOne) {
    const std::string id = Device::Id();
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(Device::Id(), id);
}

TEST(Services, StandInsAnswerThoseWhoWait) {
    LogListener log;
    Scene scene;
    std::string said;
    Offerwall offerwall;
    offerwall.events.requested = [&](auto& placement) { said += "requested " + placement + " "; };
    offerwall.events.dismissed = [&](auto& placement) { said += "dismissed " + placement + " "; };
    offerwall.Request("Bonus");
    EXPECT_EQ(said, "");  // who asks has time to note it
    scene.Frame(0.1);
    EXPECT_TRUE(offerwall.HasContent("Bonus"));
    offerwall.Show("Bonus");
    scene.Frame(0.1);
    EXPECT_EQ(said, "requested Bonus dismissed Bonus ");
    EXPECT_FALSE(offerwall.HasContent("Bonus"));

    // Without a view of its own a page opens in the player's browser, and the game goes on.
    Device::opener = [&](const std::string& url) { said = url; };
    for (std::string url : {"https://a.example/?token=secret", "file:///etc/passwd"}) {
        bool hidden = false;
        said.clear();
        Service<WebView>()->Show({.url = url, .hidden = [&] { hidden = true; }});
        EXPECT_EQ(said, url.starts_with("https") ? url : "");
        EXPECT_TRUE(hidden);
    }
    Device::opener = {};
    EXPECT_EQ(log.lines.find("secret"), std::string::npos);
}

TEST(Services, ASharedPictureLiesAmongThePlayersOwnOrIsNotShared) {
    namespace files = std::filesystem;
    const LogListener log;
    const std::string home = testing::TempDir() + "sharing", before = std::getenv("HOME") ? std::getenv("HOME") : "/";
    files::remove_all(home), files::create_directories(home);
    setenv("HOME", home.c_str(), 1);
    std::ofstream(home + "/image.png") << "a picture";
    ShareSheet sheet;
    EXPECT_FALSE(sheet.Share(home + "/none.png", "")) << "there is none";
    EXPECT_TRUE(files::is_empty(home + "/Pictures/Velmorine"));
    EXPECT_TRUE(sheet.Share(home + "/image.png", ""));
    EXPECT_FALSE(files::is_empty(home + "/Pictures/Velmorine"));
    files::remove_all(home + "/Pictures"), std::ofstream(home + "/Pictures") << "no folder";
    EXPECT_FALSE(sheet.Share(home + "/image.png", ""));
    setenv("HOME", before.c_str(), 1);
}

}
