/*
 * Opens the shared popups for errors, downloads, permissions and refunds. A CommonPopup combines a
 * layout, a text code and flags; a function either lets it add a line or values to the message, or
 * takes its Param, changes it and passes it to Open. The player's choice comes back as an
 * Answer<bool>. Two functions do more than show a message: one reports the error first, and one
 * quits the game afterwards.
 */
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

// These codes select the texts of a whole popup, except storeNameTextId, whose text is looked up
// separately to fill a placeholder in the new version message.
static constexpr int bannedTextId = 7004, httpErrorTextId = 20, serverErrorTextId = 6020, slowConnectionTextId = 6019;
static constexpr int offlineTextId = 22, newVersionTextId = 17, storeNameTextId = 20403040;
static constexpr int downloadFailedTextId = 19, downloadSizeTextId = 6098, noSpaceTextId = 25;
static constexpr int diskFullTextId = 10100003, notWritableTextId = 10100004;
static constexpr int phoneAccessTextId = 6086, storageAccessTextId = 6085, storeDetailTextId = 6047;

static std::string HttpStatusLine(const std::string& status) { return "(HTTP STATUS:" + status + ")"; }
static std::string ErrorCodeLine(int errorCode, const std::string& comment) {
    // Code -1004 with the comment "timeout" gives two lines; without a comment it gives just
    // "-1004", with no empty line after it.
    return comment.empty() ? std::to_string(errorCode) : fmt::format("{}\n{}", errorCode, comment);
}

Answer<bool> CommonPopups::OpenBanAccountPopup(const std::string& message) {
    const CommonPopup popup{oneButtonLayout, bannedTextId, urgent};
    auto param = popup.MakeParam();
    if (!message.empty()) param.message = message;
    return popup.Open(param);
}

Answer<bool> CommonPopups::OpenHttpErrorPopup(const std::string& status) {
    return CommonPopup{twoButtonLayout, httpErrorTextId, urgent}.OpenWithExtraLine(HttpStatusLine(status));
}
Answer<bool> CommonPopups::OpenHttpIrreducibleErrorPopup(const std::string& status) {
    // Adds the same status line as OpenHttpErrorPopup, but the layout has one button, so the
    // player isn't offered a choice between retrying and giving up.
    return CommonPopup{oneButtonLayout, serverErrorTextId, urgent}.OpenWithExtraLine(HttpStatusLine(status));
}
Answer<bool> CommonPopups::OpenNetworkFailedPopup(int errorCode, const std::string& comment) {
    return CommonPopup{twoButtonLayout, slowConnectionTextId, urgent}.OpenWithExtraLine(
        ErrorCodeLine(errorCode, comment));
}

Answer<bool> CommonPopups::OpenNetworkIrreducibleFailedPopup(int errorCode, const std::string& comment) {
    auto& reporter = *host::Service<host::CrashReporter>();
    // The last request and the code are handed over before Report is called, so that the reporter
    // already has them when the error is reported. An empty request is not logged.
    if (const std::string lastRequest = NetworkHandler::lastInstance(); !lastRequest.empty()) reporter.Log(lastRequest);
    reporter.Set("Code", std::to_string(errorCode)), reporter.Report("ServerError");
    return CommonPopup{oneButtonLayout, serverErrorTextId, urgent}.OpenWithExtraLine(ErrorCodeLine(errorCode, comment));
}

Answer<bool> CommonPopups::OpenNetworkNotConnectedPopup(bool forceCancelOnly) {
    const CommonPopup popup{twoButtonLayout, offlineTextId, CommonPopup::Foremost};
    auto param = popup.MakeParam();
    // Both changes depend on the condition, since the comma joins them into one statement. The
    // flag belongs to Popup rather than to this param, so it has to be set before Open.
    if (forceCancelOnly) param.btnOkText.clear(), Popup::ForceCancelButtonOnly = true;
    return popup.Open(param);
}

Answer<bool> CommonPopups::OpenWrongServerPopup() {
    MessagePopup::Param param;
    // The texts are written here in Korean, Japanese and English instead of being looked up by
    // code, so a change of wording has to be made here in all three languages.
    param.title = LocaleControl::BuiltInText("오류", "エラー", "ERROR");
    param.btnOkText = LocaleControl::BuiltInText("다시 시도", "再試行", "Retry");
    param.message = LocaleControl::BuiltInText("서버가 응답하지 않아요.\n잠시 후 다시 시도해 주세요.",
                                               "サーバーの応答がありません。\n時間をあけてもう一度お試しください。",
                                               "The server isn't responding.\nPlease try again in a moment.");
    return CommonPopup{noticeLayout, 0}.Open(param);
}

Answer<bool> CommonPopups::OpenDebugPopup(const std::string& header, const std::string& message,
                                          const std::string& stackTrace) {
    DebugPopup::Param param;
    param.title = "DEBUG ERROR", param.header = header, param.stackTrace = stackTrace;
    // The first line of the message identifies the build and the system, so that a screenshot of
    // the popup is enough to tell where the error occurred.
    param.message = fmt::format("#{}:{}\n{}", BuildInfo::Serial(), host::Device::SystemName(), message);
    return CommonPopup{"Popup_Debug", 0, CommonPopup::EndsLoading}.Open(param);
}

Answer<bool> CommonPopups::OpenDownloadFailedPopup() {
    const CommonPopup popup{oneButtonLayout, downloadFailedTextId};
    auto param = popup.MakeParam();
    // The title and button text can be empty here, so fixed English words stand in for them. The
    // message has no such fallback.
    if (param.title.empty()) param.title = "DOWNLOAD";
    if (param.btnOkText.empty()) param.btnOkText = "OK";
    return popup.Open(param);
}

Answer<bool> CommonPopups::NoticeResourceSize(float fileSize) {
    // The pattern f1 keeps one decimal, so 48 appears as "48.0", whereas 0.# in
    // OpenNotEnoughDiskSize drops a zero and gives "48".
    return CommonPopup{twoButtonLayout, downloadSizeTextId, urgent}.OpenWithValues({FormatText("{0:f1}", {fileSize})});
}
Answer<bool> CommonPopups::OpenNotEnoughDiskSize(float fileSize) {
    return CommonPopup{oneButtonLayout, noSpaceTextId}.OpenWithValues({FormatText("{0:0.#}", {fileSize})});
}
Answer<bool> CommonPopups::OpenFolderNotWritablePopup(const std::error_code& error) {
    // std::errc has no constant for an exceeded disk quota, so that case is compared by its raw
    // errno value. Both cases get the disk full text, and other errors get the one about a folder
    // that can't be written to.
    const bool isDiskFull = error == std::errc::no_space_on_device || error.value() == EDQUOT;
    return CommonPopup{oneButtonLayout, isDiskFull ? diskFullTextId : notWritableTextId, urgent}.OpenWithValues(
        {Folders::persistent});
}

Answer<bool> CommonPopups::OpenClientUpdatedPopup() {
    Answer<bool> isOk;
    // The answer is returned at once and filled in later by the task. The lambda is passed without
    // being called, because a coroutine lambda's captures live in the lambda object, not in the
    // coroutine; a temporary called here would be gone after the first co_await.
    CoroutineTaskManager::AddTask([setIsOk = isOk.MakeCallback()]() -> host::Routine {
        const bool isConfirmed = co_await CommonPopup{oneButtonLayout, newVersionTextId, urgent}.OpenWithValues(
            {LocaleControl::GetString(storeNameTextId)});
        const std::string storeAddress = ConfigControl::GetSafe("", GameConfig::MARKET_ANDROID);
        // The store has to be opened before Quit. Without a store address this step is skipped,
        // but the game still quits, whatever the player answered.
        if (!storeAddress.empty()) host::Device::OpenUrl(CheckUri::ToURI(storeAddress));
        SystemControl::Quit();
        setIsOk(isConfirmed);
    });
    return isOk;
}

Answer<bool> CommonPopups::PermissionUpdatePopup(AndroidPermission type) {
    return CommonPopup{oneButtonLayout,
                       type == AndroidPermission::READ_PHONE_STATE ? phoneAccessTextId : storageAccessTextId, urgent}();
}

Answer<bool> CommonPopups::OpenRefundPopup() {
    const std::string accountCode = LoginControl::AccountCode;
    const int diamonds = LoginControl::LocalPaidDiamond;
    constexpr int titleTextId = 50000000, requestTextId = 50000004;
    constexpr int playerCodeTextId = 50000001, noPlayerCodeTextId = 50000003, paidDiamondsTextId = 50000002;
    MessagePopup::Param param;
    param.title = LocaleControl::GetString(titleTextId), param.btnOkText = LocaleControl::GetString(requestTextId);
    // The localized texts must contain exactly these placeholder words, including their upper and
    // lower case, or the code and the amount won't appear. An empty account code is replaced with
    // a text of its own.
    param.messages = {
        ReplaceAll(LocaleControl::GetString(playerCodeTextId), "XXXUSERCODEXXX",
                   accountCode.empty() ? LocaleControl::GetString(noPlayerCodeTextId) : accountCode),
        ReplaceAll(LocaleControl::GetString(paidDiamondsTextId), "XXXdiamondXXX", std::to_string(diamonds))};
    param.btnOkVisible = diamonds != 0;
    return CommonPopup{"Popup_Refund", 0}.Open(param);
}

Answer<bool> CommonPopups::OpenStoreDetailPopup(const std::string& text) {
    const CommonPopup popup{"Popup_Store_Detail", storeDetailTextId};
    auto param = popup.MakeParam();
    // Replaces the default message even if `text` is empty, unlike OpenBanAccountPopup.
    param.message = text;
    return popup.Open(param);
}

}
