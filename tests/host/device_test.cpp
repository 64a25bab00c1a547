#include "host/device/device.h"

#include "foundation/preferences.h"
#include "host/object/scene.h"
#include "host/services/log_stub_call.h"
#include "host/services/offerwall.h"
#include "host/services/reports.h"
#include "host/services/social.h"
#include "host/services/web_view.h"
#include "host/time/clock.h"
#include "support/log_listener.h"
#include "support/patience.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

namespace velmorine::host {

TEST(Device, OpensOnlyWebAndMailAddresses) {
    const LogListener log;
    std::string openedAddresses;
    Device::onOpenUrl = [&](const std::string& url) { openedAddresses += url + " "; };
    // Only the web page and the mail address may get through. The others include a local file, a
    // script, text that a command could take for an option, and a scheme without an address.
    for (auto url : {"https://a.example/?b=c", "file:///etc/passwd", "mailto:help@a.example", "javascript:alert(1)",
                     "-h", "", "http"})
        Device::OpenUrl(url);
    // The handler refers to a local string, so it mustn't outlive this test.
    Device::onOpenUrl = {};
    EXPECT_EQ(openedAddresses, "https://a.example/?b=c mailto:help@a.example ");
}

// Replaces xdg-open, which opens the player's browser, with a script for each case.
TEST(Device, DetectsWhetherPageHasOpened) {
    namespace files = std::filesystem;
    const LogListener log;
    const std::string folder = testing::TempDir() + "opening/", originalPath = std::getenv("PATH");
    files::remove_all(folder), files::create_directories(folder);
    // The folder comes first, so its xdg-open is found before a real one. The original path stays
    // behind it because the scripts need commands such as sleep.
    setenv("PATH", (folder + ":" + originalPath).c_str(), 1);
    // The third case succeeds only if BROWSER is set for the script. Clearing it here ensures that
    // the value comes from Opening and not from the environment of the test.
    unsetenv("BROWSER");
    // The exit code of each script decides the result. The fourth script also checks that spaces,
    // "&", ";" and "$(f)" arrive unchanged, which fails if a shell interprets the address. The
    // last one creates a file next to itself and runs until that file is deleted.
    const struct {
        const char *description, *script;
        bool isOpened, keepsRunning = false;
    } cases[] = {
        {"a running browser opens the page", "exit 0", true},
        {"there is no browser", "exit 3", false},
        {"text browsers are excluded", "test -n \"$BROWSER\"", true},
        {"the address is passed as one argument", "test $# = 1 -a \"$1\" = 'https://a.example/?b=c d&e;$(f)'", true},
        {"xdg-open runs as long as the browser", ": >$0.runs; while test -e $0; do sleep 0.1; done", true, true},
    };
    for (auto& [description, script, isOpened, keepsRunning] : cases) {
        SCOPED_TRACE(description);
        std::ofstream(folder + "xdg-open") << "#!/bin/sh\n" << script << "\n";
        files::permissions(folder + "xdg-open", files::perms::owner_all);
        Opening opening("https://a.example/?b=c d&e;$(f)");
        EXPECT_TRUE(!keepsRunning || !opening.IsOver());
        const auto hasStarted = [&] { return !keepsRunning || files::exists(folder + "xdg-open.runs"); };
        EXPECT_TRUE(WaitForCondition(hasStarted)) << "the script hasn't started";
        // Moves the clock instead of really waiting. A script that is still running must then
        // count as a page that has opened. This comes after the wait for its start, so that the
        // time doesn't pass before the script runs.
        if (keepsRunning) Clock::Advance(5);
        EXPECT_TRUE(WaitForCondition([&] { return opening.IsOver(); }));
        EXPECT_EQ(bool(opening), isOpened);
    }
    files::remove_all(folder);  // also ends the last script, which runs while its file exists
    // The folder has just been deleted, so the search path now leads nowhere. The failure must be
    // known at once, without waiting for IsOver().
    setenv("PATH", folder.c_str(), 1);
    EXPECT_FALSE(Opening("https://a.example")) << "there is no xdg-open";
    setenv("PATH", originalPath.c_str(), 1);
}

TEST(Device, LogsAlertsThatCannotBeShown) {
    const LogListener log;
    Device::ShowAlert("Velmorine", "No sound.", "OK");
    EXPECT_EQ(log.lines, "Velmorine: No sound.\n");
}

TEST(Device, KeepsItsId) {
    const std::string id = Device::Id();
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(Device::Id(), id);
}

TEST(Services, StubsRespondToRequests) {
    Preferences::DeleteAll();  // simulates a new player, even if the test is repeated
    LogListener log;
    Scene scene;
    std::string report;
    Offerwall offerwall;
    offerwall.events.onLoaded = [&](auto& placement) { report += "requested " + placement + " "; };
    offerwall.events.onDismissed = [&](auto& placement) { report += "dismissed " + placement + " "; };
    // Static, so that the clock function below can read it without capturing anything.
    static int days = 20'000;
    // The cast comes first because 20,000 days are 1,728,000,000,000 milliseconds, too many for an
    // int.
    Clock::wallTime = [] { return int64_t{days} * 24 * 3'600'000; };
    const auto requestBonus = [&] {
        report.clear();
        offerwall.Request("Bonus");
        EXPECT_EQ(report, "");  // events are only raised in the next frame
        scene.RunFrame(0.1);
        EXPECT_EQ(report, "requested Bonus ");
        return offerwall.HasContent("Bonus");
    };
    EXPECT_FALSE(requestBonus()) << "no bonus on the first day";
    // Runs for two days, 20,001 and 20,002. Each day starts with an available bonus, and showing
    // it uses it up until the next day.
    for (++days; days < 20'003; ++days) {
        EXPECT_TRUE(requestBonus());
        offerwall.Show("Bonus");
        scene.RunFrame(0.1);
        // The first word pair is left from requestBonus(), which clears the report only when it
        // starts.
        EXPECT_EQ(report, "requested Bonus dismissed Bonus ");
        EXPECT_FALSE(requestBonus()) << "only once a day";
    }
    Clock::wallTime = Clock::MillisecondsSince1970;

    // The stub opens web pages in the player's browser, and reports them as hidden once they have opened.
    Device::onOpenUrl = [&](const std::string& url) { report = url; };
    for (std::string url : {"https://a.example/?token=secret", "file:///etc/passwd"}) {
        std::string result;
        report.clear();
        // The result is checked right after this call without running a frame, so one of the
        // callbacks must be called before Show() returns.
        Service<WebView>()->Show(
            {.url = url, .onFailed = [&](auto&) { result = "failed"; }, .onHidden = [&] { result = "hidden"; }});
        const bool isPage = url.starts_with("https");
        EXPECT_EQ(report, isPage ? url : "");
        EXPECT_EQ(result, isPage ? "hidden" : "failed");
    }
    Device::onOpenUrl = {};
    // The query of an address can hold private data, so it mustn't appear in the log.
    EXPECT_EQ(log.lines.find("secret"), std::string::npos);
}

TEST(Services, StubsLogNothingWhenLoggingIsOff) {
    const LogListener log;
    logsStubCalls = false;
    Offerwall().Track({.category = "play"}), Attribution().Start(""), CrashReporter().SetUser("1");
    // The switch is global and must be on again for later tests.
    logsStubCalls = true;
    EXPECT_EQ(log.lines, "");
}

TEST(Services, SavesSharedImagesInPicturesFolder) {
    namespace files = std::filesystem;
    const LogListener log;
    // HOME may be unset, and a string can't be made from a null pointer.
    const std::string home = testing::TempDir() + "sharing",
                      originalHome = std::getenv("HOME") ? std::getenv("HOME") : "/";
    files::remove_all(home), files::create_directories(home);
    // Sends the pictures folder to a temporary place, away from the real one of whoever runs the
    // test.
    setenv("HOME", home.c_str(), 1);
    std::ofstream(home + "/image.png") << "a picture";
    ShareSheet sheet;
    EXPECT_FALSE(sheet.Share(home + "/none.png", "")) << "the image doesn't exist";
    // Even a failed attempt creates the folder, as is_empty() would throw if it were missing. No
    // partial file may be left in it.
    EXPECT_TRUE(files::is_empty(home + "/Pictures/Velmorine"));
    EXPECT_TRUE(sheet.Share(home + "/image.png", ""));
    EXPECT_FALSE(files::is_empty(home + "/Pictures/Velmorine"));
    // A plain file now takes the place of the folder, so the folder for the image can't be created
    // and sharing must fail.
    files::remove_all(home + "/Pictures"), std::ofstream(home + "/Pictures") << "no folder";
    EXPECT_FALSE(sheet.Share(home + "/image.png", ""));
    setenv("HOME", originalHome.c_str(), 1);
}

}
