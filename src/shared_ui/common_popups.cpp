#include "shared_ui/common_popups.h"

#include "basic/config_control.h"
#include "basic/locale_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/folders.h"
#include "foundation/text/replace_all.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "host/services/reports.h"
#include "network/network_handler.h"
#include "shell/popup/debug_popup.h"
#include "shell/services/build_info.h"
#include "shell/system_control.h"
#include "state/account/login_control.h"

#include <fmt/format.h>

#include <cerrno>

namespace velmorine {

static std::string StatusLine(const std::string& status) { return "(HTTP STATUS:" + status + ")"; }
static std::string CodeLine(int code, const std::string& comment) {
    return comment.empty() ? std::to_string(code) : fmt::format("{}\n{}", code, comment);
}

Answer<bool> CommonPopups::OpenBanAccountPopup(const std::string& message) {
    const P popup{tells, 7004, urgent};
    auto param = popup.Texts();
    if (!message.empty()) param.message = message;
    return popup.Open(param);
}

Answer<bool> CommonPopups::OpenHttpErrorPopup(const std::string& status) {
    return P{asks, 20, urgent}.Adding(StatusLine(status));
}
Answer<bool> CommonPopups::OpenHttpIrreducibleErrorPopup(const std::string& status) {
    return P{tells, 6020, urgent}.Adding(StatusLine(status));
}
Answer<bool> CommonPopups::OpenNetworkFailedPopup(int code, const std::string& comment) {
    return P{asks, 6019, urgent}.Adding(CodeLine(code, comment));
}

Answer<bool> CommonPopups::OpenNetworkIrreducibleFailedPopup(int code, const std::string& comment) {
    auto& reporter = *host::Service<host::CrashReporter>();
    if (const std::string last = NetworkHandler::lastInstance(); !last.empty()) reporter.Log(last);
    reporter.Set("Code", std::to_string(code)), reporter.Report("ServerError");
    return P{tells, 6020, urgent}.Adding(CodeLine(code, comment));
}

Answer<bool> CommonPopups::OpenNetworkNotConnectedPopup(bool forceCancelOnly) {
    const P popup{asks, 22, P::Foremost};
    auto param = popup.Texts();
    if (forceCancelOnly) param.btnOkText.clear(), Popup::ForceCancelButtonOnly = true;
    return popup.Open(param);
}

Answer<bool> CommonPopups::OpenWrongServerPopup() {
    MessagePopup::Param param;
    param.title = LocaleControl::BuiltInText("오류", "エラー", "ERROR");
    param.btnOkText = LocaleControl::BuiltInText("다시 시도", "再試行", "Retry");
    param.message = LocaleControl::BuiltInText("서버가 응답하지 않아요.\n잠시 후 다시 시도해 주세요.",
                                               "サーバーの応答がありません。\n時間をあけてもう一度お試しください。",
                                               "The server isn't responding.\nPlease try again in a moment.");
    return P{notes, 0}.Open(param);
}

Answer<bool> CommonPopups::OpenDebugPopup(const std::string& header, const std::string& message,
                                          const std::string& stackTrace) {
    DebugPopup::Param param;
    param.title = "DEBUG ERROR", param.header = header, param.stackTrace = stackTrace;
    param.message = fmt::format("#{}:{}\n{}", BuildInfo::Serial(), host::Device::System(), message);
    return P{"Popup_Debug", 0, P::EndsLoading}.Open(param);
}

Answer<bool> CommonPopups::OpenDownloadFailedPopup() {
    const P popup{tells, 19};
    auto param = popup.Texts();
    if (param.title.empty()) param.title = "DOWNLOAD";
    if (param.btnOkText.empty()) param.btnOkText = "OK";
    return popup.Open(param);
}

Answer<bool> CommonPopups::NoticeResourceSize(float fileSize) {
    return P{asks, 6098, urgent}.With({FormatText("{0:f1}", {fileSize})});
}
Answer<bool> CommonPopups::OpenNotEnoughDiskSize(float fileSize) {
    return P{tells, 25}.With({FormatText("{0:0.#}", {fileSize})});
}
Answer<bool> CommonPopups::OpenNothingIsSavedPopup(const std::error_code& fault) {
    const bool isFull = fault == std::errc::no_space_on_device || fault.value() == EDQUOT;
    constexpr int noSpace = 10100003, noFolder = 10100004;
    return P{tells, isFull ? noSpace : noFolder, urgent}.With({Folders::persistent});
}

Answer<bool> CommonPopups::OpenClientUpdatedPopup() {
    Answer<bool> isOk;
    CoroutineTaskManager::AddTask([take = isOk.Taker()]() -> host::Routine {
        const bool isAgreed = co_await P{tells, 17, urgent}.With({LocaleControl::GetString(20403040)});
        const std::string store = ConfigControl::GetSafe("", GameConfig::MARKET_ANDROID);
        if (!store.empty()) host::Device::OpenAddress(CheckUri::ToURI(store));
        SystemControl::Quit();
        take(isAgreed);
    });
    return isOk;
}

Answer<bool> CommonPopups::PermissionUpdatePopup(AndroidPermission type) {
    return P{tells, type == AndroidPermission::READ_PHONE_STATE ? 6086 : 6085, urgent}();
}

Answer<bool> CommonPopups::OpenRefundPopup() {
    const std::string account = LoginControl::AccountCode;
    const int diamonds = LoginControl::LocalPaidDiamond;
    MessagePopup::Param param;
    param.title = LocaleControl::GetString(50000000), param.btnOkText = LocaleControl::GetString(50000004);
    param.messages = {ReplaceAll(LocaleControl::GetString(50000001), "XXXUSERCODEXXX",
                                 account.empty() ? LocaleControl::GetString(50000003) : account),
                      ReplaceAll(LocaleControl::GetString(50000002), "XXXdiamondXXX", std::to_string(diamonds))};
    param.btnOkVisible = diamonds != 0;
    return P{"Popup_Refund", 0}.Open(param);
}

Answer<bool> CommonPopups::OpenStoreDetailPopup(const std::string& text) {
    const P popup{"Popup_Store_Detail", 6047};
    auto param = popup.Texts();
    param.message = text;
    return popup.Open(param);
}

}
