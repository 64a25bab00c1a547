/*
 * Decides what happens after a request has failed. Client passes the failed handler to the
 * subscription made in Open(), and Except() then gives the error to the caller, renews the
 * session, or opens a popup that leads to a retry, a restart or quitting. The awaiting caller
 * stays suspended as long as its handler is alive and hasn't been notified, so the popup callbacks
 * and coroutines here hold a copy of it. Popups opened through ShowError() and the session renewal
 * also hold a Client::Pause, which keeps other requests in the queue.
 */
#include "network/api_except_control.h"

#include "engine_ext/coroutine_task_manager.h"
#include "network/command/game.h"
#include "network/error_ui.h"
#include "network/network_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/system_control.h"

#include <algorithm>

namespace velmorine {
namespace {

// Keeps the handler registered with Client. Close() removes it by assigning an empty Subscription.
Subscription exceptionSubscription;
// True while RenewSessionAndRetry() runs. Except() reads it, so that an expired token reported
// during the renewal, for example by the sign-in request, doesn't start a second renewal.
bool isRenewingSession = false;

// Tells whether the awaiting code has to deal with `code` itself. It then receives a CallResult
// with isSucceed false and a default-constructed result. Before adding a code, check that the
// callers which can receive it test isSucceed, because no popup will appear. Except() asks this
// before its switch, so a code listed here never reaches a case there.
bool IsHandledByCaller(int code) {
    namespace Code = ResponseCode;
    static constexpr int codes[] = {Code::NOT_EXIST_AUTH_INFO,
                                    Code::AUTH_PROVIDER_FAIL,
                                    Code::NOT_EXIST_SHARD_INFOMATION,
                                    Code::DUPLICATE_NICKNAME,
                                    Code::BAD_NICKNAME,
                                    Code::NOT_EXIST_USER,
                                    Code::AUTH_INFO_CREATE_FAIL,
                                    Code::ALREADY_HAVE_PROFILE,
                                    Code::CAN_NOT_BUY_PROFILE,
                                    Code::NOT_CONNECT_PLATFORM,
                                    Code::BAD_WORD,
                                    Code::ALREADY_TRANSFERED,
                                    Code::SAME_DEVICE,
                                    Code::PASSWORD_INVALID,
                                    Code::TRANSFERTICKET_NOTFOUND,
                                    Code::DEVICE_RELATED_TO_TRANSFER_NOT_FOUND,
                                    Code::ALREADY_TRANSFERED_FROM_THIS_DEVICE,
                                    Code::WRONG_PASSWORD_LIMIT_EXCEEDED,
                                    Code::TRANSFERTICKET_LOCKED,
                                    Code::NOT_ENOUGH_DIAMOND,
                                    Code::NOT_ENOUGH_HEADPHONE,
                                    Code::NOT_ENOUGH_RHYTHM_POINT,
                                    Code::NOT_AVAILABLE_PRODUCT,
                                    Code::ALREADY_PROCEEDED_TRANSACTION,
                                    Code::EXCEED_PURCHASE_PACKAGE_ITEM,
                                    Code::NOT_ENOUGH_BUY_COUNT,
                                    Code::NOT_ENOUGH_RUBY,
                                    Code::MONTHLY_PURCHASE_OVER,
                                    Code::NOT_ENOUGH_QX47_RUBY,
                                    Code::NOT_ENOUGH_QX47_SAPPHIRE,
                                    Code::NOT_ENOUGH_QX47_EMERALD,
                                    Code::NOT_EXIST_CARD,
                                    Code::ALREADY_EQUIPPED_CARD,
                                    Code::NOT_MAX_LEVEL_CARD,
                                    Code::NOT_EQUAL_CARD_GRADE,
                                    Code::NOT_EQUAL_CARD_ARTIST,
                                    Code::EXCEED_MAX_CARD_INVENTORY,
                                    Code::LOCKED_CARD,
                                    Code::NOT_SELL_ALL_CARDS,
                                    Code::LOCKED_BENEFIT_CARDS,
                                    Code::TUTORIAL_NOT_FAST_FORWARD,
                                    Code::AD_ALREADY_TAKE_REWARD,
                                    Code::AD_NOT_MATCH_TYPE,
                                    Code::AD_NOT_AVAILABLE,
                                    Code::COLLECT_EVENT_TIME_OVER,
                                    Code::COLLECT_EVENT_NOT_ENOUGH_ITEM,
                                    Code::COLLECT_EVEN_NOT_YET_OPEN_BOX,
                                    Code::NOT_GAME_EVENT_TIME,
                                    Code::NOT_MATCH_EVENT_PARAMETER,
                                    Code::NOT_REWARD_TIMING,
                                    Code::REWARD_TIME_OVER,
                                    Code::ALREADY_RECEIVE_REWARD,
                                    Code::ATTENDANCE_HAD_REWARD,
                                    Code::NOT_EXISTS_SCHEDULE,
                                    Code::ARLEADY_REWARD_ACHIEVEMENT,
                                    Code::NEED_ACHIEVEMENT_REFRESH,
                                    Code::ALREADY_RELEASED_BENEFIT,
                                    Code::NOT_HAVE_CARD_BENEFIT,
                                    Code::NOT_ENOUGH_GRADE_BENEFIT,
                                    Code::NOT_ALLOWED_RELEASE_BENEFIT,
                                    Code::REWARD_RECEIVED,
                                    Code::DATE_MISMATCH,
                                    Code::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER,
                                    Code::TITLE_JACK_EVENT_NOT_PERIOD,
                                    Code::TITLE_JACK_EVENT_NOT_RESULT_PERIOD,
                                    Code::TITLE_JACK_EVENT_ARLEADY_REWARD,
                                    Code::RANKING_EVENT_FINISH_ALL,
                                    Code::RANKING_EVENT_NO_OPEN,
                                    Code::RANKING_EVENT_REWARD_ACQUIRED,
                                    Code::RANKING_EVENT_MY_INFO_NONE,
                                    Code::NOT_RAFFLE_EVENT_PERIOD,
                                    Code::NOT_MARATHON_EVENT_PERIOD,
                                    Code::NO_EVENT_RECORD_FOUND};
    return std::ranges::count(codes, code) > 0;
}

// Shows an error popup and pauses other requests while it is open. `onClosed` must hold the failed request. If the
// request were destroyed, its caller would continue with an empty result.
void ShowError(ServerError error, const std::string& detail, std::function<void(bool isOk)> onClosed) {
    // A Pause can't be copied, so a shared_ptr holds it. Copies of the callback then share one
    // Pause, which ends when the last copy is destroyed.
    ErrorUi::show(
        error, detail,
        [onClosed = std::move(onClosed), pause = std::make_shared<Client::Pause>()](bool isOk) { onClosed(isOk); });
}

// Retries the failed request. Shows the loading indicator in the meantime, because the error popup has hidden it.
host::Routine RetryRequest(Client::Handler failedHandler) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    // Wait for the returned handler, not for failedHandler: on a first retry, the request moves to
    // a new handler and the old one is cancelled.
    const auto retry = Client::requestRetry(failedHandler);
    co_await host::Until([retry] { return retry->isDone(); });
}

// Takes the handler by value, because the coroutine outlives the call to Except() that started it.
// The guard is destroyed after the request has been put back at the front of the queue, so the
// retry goes out before the requests that were waiting.
host::Routine RenewSessionAndRetry(Client::Handler failedHandler) {
    // Ties the flag and the pause to the coroutine's lifetime, so both are also undone if
    // RenewSession throws.
    struct RenewalGuard {
        RenewalGuard() { isRenewingSession = true; }
        ~RenewalGuard() { isRenewingSession = false; }
        Client::Pause pause;  // other requests wait for the new access token
    } const guard;
    // Copied before the renewal replaces Client::accessToken. The old value is needed to find the
    // token in the parameters of the failed request.
    const std::string oldToken = Client::accessToken;
    // Calling an empty std::function would throw, so without RenewSession the request is simply
    // retried with the current token. If the token is rejected as expired again, hasRenewedToken
    // leads to the FAILED popup.
    if (ApiExceptControl::RenewSession) co_await ApiExceptControl::RenewSession();
    Client::requestRetryWithNewToken(failedHandler, oldToken);
}

}

// Call this before sending requests. DispatchResponse() passes failures only to registered
// handlers, so without this one neither the popups nor the NotifyCaller() calls below would
// happen.
void ApiExceptControl::Open() {
    exceptionSubscription =
        Client::registExceptionHandler([](const Client::Handler& failedHandler) { Except(failedHandler); });
}
void ApiExceptControl::Close() { exceptionSubscription = {}, SendErrorDuplicated.clear(); }

void ApiExceptControl::Except(int code, std::function<void()> customCallback) {
    // DispatchResponse() stores the code of each failure there before it notifies the handlers.
    if (code == 0) code = NetworkHandler::lastErrorCode;
    // Doesn't pause the queue, and reacts in the same way whichever button closes the popup.
    ErrorUi::show(ServerError::FAILED, std::to_string(code), [customCallback = std::move(customCallback)](bool) {
        if (customCallback) customCallback();
        else SystemControl::Reset();
    });
}

// The order of the checks matters: ignored errors leave before they are recorded, and errors for
// the caller leave before the switch can open a popup.
void ApiExceptControl::Except(const Client::Handler& failedHandler) {
    const int code = failedHandler->code();
    const std::string codeText = std::to_string(code);
    // Captures failedHandler only to keep it alive. Otherwise the caller would continue with an
    // empty result while the popup is still open.
    const auto restartGame = [failedHandler](bool) { SystemControl::Reset(); };
    const auto retryOrRestart = [failedHandler](bool isOk) {
        if (!isOk) return SystemControl::Reset();
        CoroutineTaskManager::AddTask(RetryRequest(failedHandler));
    };
    if (code >= 0 || failedHandler->externalOptionFlag & FLAG_IGNORE) return failedHandler->NotifyCaller();
    // Comes before the next check, so the list also includes errors that callers handle
    // themselves. Two timeouts with the same code add one entry.
    if (!std::ranges::count(SendErrorDuplicated, code)) SendErrorDuplicated.push_back(code);
    if (IsHandledByCaller(code)) return failedHandler->NotifyCaller();
    switch (code) {
        case ResponseCode::BAN_ACCOUNT_ERROR: return ErrorUi::show(ServerError::BANNED, "", restartGame);
        case ResponseCode::ACCESSTOKEN_UNVALIDATE: return ShowError(ServerError::SIGNED_IN_ELSEWHERE, "", restartGame);
        case ResponseCode::ACCESSTOKEN_EXPIRED:
            // On the first expiry both conditions are false and the renewal starts, which sets
            // hasRenewedToken. If the retry also reports an expired token, the break leads to the
            // FAILED popup below.
            if (isRenewingSession || failedHandler->request.hasRenewedToken) break;  // prevents an endless renewal loop
            CoroutineTaskManager::AddTask(RenewSessionAndRetry(failedHandler));
            return;
        case ResponseCode::TYPE_CASTING_ERROR:
        case ResponseCode::COULD_NOT_OPEN_DB_CONNECTION:
        case ResponseCode::TIMEOUT:
        case ResponseCode::TIMEOUT_AND_DISPOSE: return ShowError(ServerError::NO_RESPONSE, codeText, retryOrRestart);
        case ResponseCode::HTTP_ERROR:
            // Only HTTP errors of this command go to its caller. If it times out, the retry popup
            // above opens as usual.
            if (GameCommand::stageContinue.Matches(failedHandler->request.call)) return failedHandler->NotifyCaller();
            return ShowError(ServerError::HTTP_ERROR, failedHandler->httpErrorStatus, retryOrRestart);
        case ResponseCode::REQUIRED_UPDATE_CLIENT:
            return ErrorUi::show(ServerError::OLD_CLIENT, "", [failedHandler](bool) { SystemControl::Quit(); });
        case ResponseCode::REQUIRED_UPDATE_ASSET_DATA: return ShowError(ServerError::OLD_ASSETS, "", restartGame);
        case ResponseCode::MAINTENANCE:
            if (NetworkControl::manifest.NoticeAddress.empty())
                return ShowError(ServerError::MAINTENANCE, "", restartGame);
            return ErrorUi::show(ServerError::MAINTENANCE_PAGE, NetworkControl::manifest.NoticeAddress,
                                 [failedHandler](bool) { SystemControl::Quit(); });
    }
    // Reached by codes without a case and by expired tokens that must not be renewed again. It
    // offers no retry.
    ShowError(ServerError::FAILED, codeText, restartGame);
}

}
