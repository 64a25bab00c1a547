/*
 * Turns a server failure into something that the player sees. ShowToPlayer picks a popup layout
 * and text number for the kind of trouble, and Open fills in and shows the popup; a maintenance
 * page and a manifest failure go through ShowPage and OpenDebug instead. Each path passes on the
 * caller's callback, which learns whether the player chose OK and decides what happens next.
 */
#include "network/error_ui.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "host/services/reports.h"
#include "host/services/web_view.h"
#include "masterdata/basic/config_control.h"
#include "masterdata/basic/locale_control.h"
#include "network/network_handler.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/popup/debug_popup.h"
#include "shell/popup/message_popup.h"
#include "shell/services/build_info.h"
#include "shell/text_format.h"

#include <fmt/format.h>

namespace velmorine {
namespace {

using Closed = std::function<void(bool isOk)>;

// A text number of 0 leaves the texts in `param` as they are, which WRONG_SERVER relies on. A
// detail that isn't empty becomes a second message after the main one.
void Open(const char* layout, MessagePopup::Param param, int texts, const std::string& detail, Closed closed) {
    if (texts) param.SetTexts(texts);
    if (!detail.empty()) param.messages = {param.message, detail};
    Popup::Open(layout, param, [closed = std::move(closed)](Popup*, const Popup::Result& result) {
        closed(result.isOk);  // also if there is no popup: the player must get on
    });
}

void OpenStore() {
    const std::string store = ConfigControl::GetSafe("", GameConfig::MARKET_ANDROID);
    if (!store.empty()) host::Device::OpenAddress(CheckUri::ToURI(store));
}

void Report(const std::string& code) {
    auto& reporter = *host::Service<host::CrashReporter>();
    // lastCall is a weak reference, so the call may be gone by now. The report is then sent
    // without it.
    if (const auto last = NetworkHandler::lastCall.lock()) reporter.Log(last->ToString());
    reporter.Set("Code", code), reporter.Report("ServerError");
}

void OpenDebug(const std::string& message, Closed closed) {
    DebugPopup::Param param;
    param.title = "DEBUG ERROR", param.header = "MANIFEST LOAD ERROR", param.foremost = true;
    param.message = fmt::format("#{}:{}\n{}", BuildInfo::Serial(), host::Device::System(), message);
    Popup::Open("Popup_Debug", param, [closed = std::move(closed)](Popup*, auto& result) { closed(result.isOk); });
}

MessagePopup::Param WrongServer() {
    // These texts are built into the code, as FindServer can need them before it has set the
    // address of the basic texts. Every language other than Korean gets the Japanese message.
    const bool isKorean = LocaleControl::LanguageBuiltInType() == Language::Korean;
    MessagePopup::Param param;
    param.title = "ERROR", param.btnOkText = "Retry";
    param.message = isKorean ? "서버가 응답하지 않습니다.\n잠시 후 다시 시도해 주세요."
                             : "サーバーの応答がありません。\n時間をあけてもう一度お試しください。";
    return param;
}

// The parameters are taken by value because the coroutine goes on after ShowToPlayer has returned,
// when references to its arguments could be dangling.
host::Routine ShowPage(std::string address, Closed closed) {
    LoadingIndicator::Active();
    co_await host::RealSeconds(0.5);
    LoadingIndicator::Complete();
    // A web page has no OK button to report, so hiding it counts as false.
    host::Service<host::WebView>()->Show({.url = CheckUri::ToURI(address), .hidden = [closed] { closed(false); }});
}

void ShowToPlayer(ServerTrouble what, const std::string& detail, Closed closed) {
    constexpr auto tells = "Popup_Exception_1Btn", asks = "Popup_Exception_2Btn";
    MessagePopup::Param foremost;
    foremost.foremost = true;
    // Ends the loading display so that it doesn't stay up with the popup. MAINTENANCE leaves it
    // alone, and its popup isn't marked as foremost either.
    if (what != ServerTrouble::MAINTENANCE) LoadingIndicator::Complete();
    switch (what) {
        case ServerTrouble::BANNED: return Open(tells, foremost, 7004, "", closed);
        case ServerTrouble::SIGNED_IN_ELSEWHERE: return Open(tells, foremost, 6021, "", closed);
        case ServerTrouble::NO_ANSWER: return Open(asks, foremost, 6019, detail, closed);
        // The detail is the bare status, so "503" is shown as "(HTTP STATUS:503)".
        case ServerTrouble::HTTP_ERROR: return Open(asks, foremost, 20, "(HTTP STATUS:" + detail + ")", closed);
        case ServerTrouble::OLD_CLIENT:
            foremost.message =
                FormatText(LocaleControl::GetString(17, LocaleType::Message, 0), {LocaleControl::GetString(20403040)});
            // The store opens however the popup was closed, and before the callback runs, since
            // the callback may end the game.
            return Open(tells, foremost, 17, "", [closed](bool isOk) { OpenStore(), closed(isOk); });
        case ServerTrouble::OLD_ASSETS: return Open(tells, foremost, 18, "", closed);
        case ServerTrouble::MAINTENANCE: return Open(tells, {}, 6064, "", closed);
        case ServerTrouble::MAINTENANCE_PAGE: CoroutineTaskManager::AddTask(ShowPage(detail, closed)); return;
        // The only case that also sends a crash report, with the detail as its code. The popup is
        // opened first and doesn't wait for the report.
        case ServerTrouble::FAILED: Open(tells, foremost, 6020, detail, closed); return Report(detail);
        case ServerTrouble::WRONG_SERVER: return Open("Popup_Notice_1Btn", WrongServer(), 0, "", closed);
        case ServerTrouble::NO_MANIFEST: return OpenDebug(detail, closed);
    }
}

}

ErrorUi::Show ErrorUi::show = &ShowToPlayer;

}
