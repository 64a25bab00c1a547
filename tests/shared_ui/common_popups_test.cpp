/*
 * Tests the common popups: that they open, return the right answer and show the right text, and
 * that server errors lead to the right message. Most tests go through `Press`, which opens a popup
 * in a routine, presses a button and collects the answer. Tests that look at a popup while it is
 * open call it directly and close it themselves. Quit requests, settings and services are shared
 * by the whole program, so several tests put them back after use.
 */
#include "basic/locale_control.h"
#include "host/device/device.h"
#include "host/services/reports.h"
#include "network/client.h"
#include "network/command/store.h"
#include "network/error_ui.h"
#include "shared_ui/shared_ui_test.h"
#include "shell/system_control.h"
#include "support/fake_web_view.h"
#include "support/layouts.h"

namespace velmorine {

struct CommonPopupsTest : SharedUiTest {
    // Opens a popup and presses `button`, or the back key if `button` is null. Returns the popup's second message, if
    // any, followed by "ok" or "no".
    std::string Press(std::function<Answer<bool>()> open, const char* button = "btnOk",
                      const char* screenshotName = nullptr) {
        std::string answer;
        // The routine gets its data as parameters, which are copied into the coroutine. Captures
        // would be lost with the temporary lambda while the routine is still waiting for the
        // answer.
        player.scene.routines.Start([](auto open, std::string* answer) -> host::Routine {
            *answer = co_await open() ? "ok" : "no";
        }(open, &answer));
        player.Run(0.4);
        auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        // The text is read before the button is pressed, because the popup closes afterwards. For
        // a popup that isn't a MessagePopup the cast gives null and the text stays empty.
        const std::string secondLine = popup ? popup->GetMessageString(1) : "";
        if (screenshotName) player.SaveScreenshot(screenshotName);
        if (button) EXPECT_TRUE(player.Press(button));
        else SceneControl::Back();
        player.Run(0.6);
        // An answer that never came leaves `answer` empty, so the caller's comparison fails too.
        EXPECT_EQ(Popup::OpenCount(), 0);
        return secondLine.empty() ? answer : secondLine + " " + answer;
    }
    using V = ViewControl;
    LogListener log;
};

TEST_F(CommonPopupsTest, AllPopupsOpenAndReturnAnswer) {
    const CommonPopup* popups[] = {&V::OpenDuplicateLoginPopup,        &V::OpenServerMaintenancePopup,
                                   &V::OpenAssetUpdatePopup,           &V::OpenDownloadByDataWarningPopup_WithSetupWifi,
                                   &V::OpenShortageHeadphonePopup,     &V::OpenShortageDiamondPopup,
                                   &V::OpenShortageRhythmPointPopup,   &V::OpenShortageRubyPopup,
                                   &V::OpenShortageQX47RubyPopup,      &V::OpenShortageSapphirePopup,
                                   &V::OpenShortageEmeraldPopup,       &V::OpenInventoryShortagePopup,
                                   &V::OpenWrongAccountPopup,          &V::OpenNotExistAccountPopup,
                                   &V::OpenTransferLoginTooMuch,       &V::OpenAdErrorPopup,
                                   &V::OpenRaffleEventCompletePopup,   &V::OpenRankingEventNoOpenPopup,
                                   &V::OpenMarathonEventDetailPopup,   &V::OpenMarathonEventExchangeItemCompletePopup,
                                   &V::OpenMarathonEventOutOfTermPopup};
    for (const CommonPopup* popup : popups) {
        SCOPED_TRACE(popup->textId);
        EXPECT_EQ(Press(*popup), "ok");
        // Only layouts whose names end with "2Btn" are opened a second time, to press their cancel
        // button.
        if (std::string(popup->layout).ends_with("2Btn")) EXPECT_EQ(Press(*popup, "btnCancel"), "no");
    }
    // These popups take arguments or are plain functions, so they can't be in the table above. The
    // expected text is the popup's second message and then the answer, for example "-32003\nslow"
    // and "ok".
    const std::pair<std::function<Answer<bool>()>, const char*> popupsWithTexts[] = {
        {[] { return V::OpenBanAccountPopup("Until Monday"); }, "ok"},
        {[] { return V::OpenHttpErrorPopup("503"); }, "(HTTP STATUS:503) ok"},
        {[] { return V::OpenHttpIrreducibleErrorPopup("503"); }, "(HTTP STATUS:503) ok"},
        {[] { return V::OpenNetworkFailedPopup(-32003); }, "-32003 ok"},
        {[] { return V::OpenNetworkFailedPopup(-32003, "slow"); }, "-32003\nslow ok"},
        {[] { return V::OpenNetworkNotConnectedPopup(); }, "ok"},
        {&V::OpenWrongServerPopup, "ok"},
        {&V::OpenDownloadFailedPopup, "ok"},
        {[] { return V::NoticeResourceSize(12.34f); }, "ok"},
        {[] { return V::OpenNotEnoughDiskSize(12.34f); }, "ok"},
        {[] { return V::PermissionUpdatePopup(AndroidPermission::READ_PHONE_STATE); }, "ok"},
        {[] { return V::OpenStoreDetailPopup("Eleven diamonds"); }, "ok"},
        {[] { return V::OpenDebugPopup("AUDIO WARNING", "The device went away."); }, "ok"},
    };
    for (auto& [open, answer] : popupsWithTexts) EXPECT_EQ(Press(open), answer);
    // None of the popups above may have written to the log, for example about a missing text or
    // layout.
    EXPECT_EQ(log.lines, "");
}

TEST_F(CommonPopupsTest, SomePopupsHaveSpecialRules) {
    // With the argument true this popup has a cancel button.
    EXPECT_EQ(Press([] { return V::OpenNetworkNotConnectedPopup(true); }, "btnCancel", "not_connected"), "no");
    EXPECT_EQ(Press(V::OpenShortageDiamondPopup, nullptr), "no");
    EXPECT_EQ(Press(V::OpenShortageRubyPopup, nullptr), "ok") << "the popup has no cancel button";

    const auto setPaidDiamonds = [](int diamonds) { Preferences::SetInt("addlqmrnjejwe", diamonds); };
    setPaidDiamonds(7);
    const std::string refund = Press(&V::OpenRefundPopup, "btnOk", "refund");
    EXPECT_NE(refund.find('7'), refund.npos) << refund;
    setPaidDiamonds(0);
    // `Press` can't be used here, since with no diamonds the OK button must be disabled. The popup
    // is opened directly and closed by hand.
    V::OpenRefundPopup(), player.Run(0.4);
    EXPECT_FALSE(Popup::Focused()->BtnOkEnable());
    Popup::CloseAll(true), player.Run(0.5);

    V::OpenRankingEventNoOpenPopup(), player.Run(0.3);
    // Opening this popup again while it is still shown must not stack a second one.
    V::OpenRankingEventNoOpenPopup(), player.Run(0.3);
    EXPECT_EQ(Popup::OpenCount(), 1);
    Popup::CloseAll(true), player.Run(0.5);

    EXPECT_EQ(Press(V::OpenTryLoginTooMuch), "ok");
    // `exchange` checks the quit request and clears it in one step, so that the next check can't
    // pass on the old value.
    EXPECT_TRUE(std::exchange(host::Device::mustQuit, false));
    EXPECT_EQ(Press(&V::OpenClientUpdatedPopup), "ok");
    EXPECT_TRUE(std::exchange(host::Device::mustQuit, false));
}

TEST_F(CommonPopupsTest, FailureReportNamesLastRequest) {
    struct Reporter : host::CrashReporter {
        explicit Reporter(std::string& report) : report(report) {}
        void Log(const std::string& line) override { report += line; }
        std::string& report;
    };
    std::string report;
    // The reporter holds a reference to `report`, so it must be replaced before this test ends.
    // That happens below, once the popup has been answered.
    host::Service<host::CrashReporter>() = std::make_unique<Reporter>(report);
    // Gives the client a last request to name, so that the report can be searched for
    // "buyCardPack".
    Client::requestFake({}, StoreCommand::buyCardPack.CreateRequest(7));
    EXPECT_EQ(Press([] { return V::OpenNetworkIrreducibleFailedPopup(-5); }), "-5 ok");
    host::Service<host::CrashReporter>() = std::make_unique<host::CrashReporter>();
    EXPECT_NE(report.find("buyCardPack"), report.npos) << report;
}

TEST_F(CommonPopupsTest, RefundPopupCanBeClosed) {
    // With no diamonds the OK button is disabled, so the close button must work in both cases. The
    // popup's own text may come before the answer, hence `ends_with`.
    for (const int diamonds : {0, 7}) {
        Preferences::SetInt("addlqmrnjejwe", diamonds);
        EXPECT_TRUE(Press(&V::OpenRefundPopup, "btnClose", "refund_close").ends_with("no"));
    }
}

TEST_F(CommonPopupsTest, WrongServerPopupUsesPlayersLanguage) {
    // The language is a global setting, so it is put back after the loop for the tests that
    // follow.
    const Language originalLanguage = LocaleControl::LanguageBuiltInType();
    const std::pair<Language, const char*> words[] = {
        {Language::Korean, "서버"}, {Language::Japanese, "サーバー"}, {Language::English, "server"}};
    for (auto& [language, word] : words) {
        LocaleControl::SetLanguageBuiltInType(language);
        V::OpenWrongServerPopup(), player.Run(0.4);
        const std::string text = dynamic_cast<MessagePopup*>(Popup::Focused())->MessageString();
        EXPECT_NE(text.find(word), text.npos) << text;
        Popup::CloseAll(true), player.Run(0.5);
    }
    LocaleControl::SetLanguageBuiltInType(originalLanguage);
}

TEST_F(CommonPopupsTest, ServerErrorsWaitForConfirmation) {
    std::string openedAddress;
    // The handler refers to a local string and must be removed before the test returns.
    host::Device::onOpenUrl = [&](const std::string& url) { openedAddress = url; };
    player.scene.root.AddChild(host::LoadLayout("shared_ui/web_view"));
    // Covers each error value from 0 up to and including WRONG_SERVER, so an error placed after it
    // in the enum would not be tested.
    for (int error = 0; error <= int(ServerError::WRONG_SERVER); ++error) {
        SCOPED_TRACE(error);
        int answers = 0;
        // The sum shows both the answer and how often it came: 1 is one OK, 10 is one refusal, and
        // 2 or 11 would mean that the callback ran twice.
        ErrorUi::show(ServerError(error), error == int(ServerError::MAINTENANCE_PAGE) ? "http://localhost/" : "502",
                      [&](bool isOk) { answers += isOk ? 1 : 10; });
        player.Run(1);
        const bool isPage = error == int(ServerError::MAINTENANCE_PAGE);
        EXPECT_EQ(answers, 0);
        EXPECT_TRUE(player.Press("btnOk"));  // the callback must wait until the player has closed the message
        player.Run(1);
        // Only the maintenance page opens an address. Taking the value out empties it, so the next
        // error can't pass with this one's address.
        EXPECT_EQ(std::exchange(openedAddress, ""), isPage ? "http://localhost/" : "");
        EXPECT_EQ(answers, isPage ? 10 : 1);
        // Clears a quit request that the error may have left behind.
        host::Device::mustQuit = false;
    }
    host::Device::onOpenUrl = nullptr;
}

TEST_F(CommonPopupsTest, MaintenanceNoticeCanBePlainText) {
    const FakeWebView& pages = FakeWebView::Install();
    player.scene.root.AddChild(host::LoadLayout("shared_ui/web_view"));
    bool isRead = false;
    // The text isn't a web address, so it must appear as an ordinary message, and no page may
    // open.
    ErrorUi::show(ServerError::MAINTENANCE_PAGE, "점검 중이에요", [&](bool) { isRead = true; });
    player.Run(1);
    EXPECT_FALSE(isRead) << "the game quits afterwards";
    EXPECT_TRUE(player.Press("btnOk"));
    player.Run(1);
    EXPECT_TRUE(isRead);
    EXPECT_FALSE(pages.isOpen);
    // Puts a default web view back for later tests. `pages` isn't used after this.
    host::Service<host::WebView>() = std::make_unique<host::WebView>();
}

}
