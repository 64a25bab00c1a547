/*
 * Carries one server request from sending to a final status. Send() serialises the call, encrypts
 * it if required and starts the web request; StartTimer() begins the wait, and PollResponse() runs
 * until it has read the response or reported a timeout. Pauses stop only the waiting time, while
 * the time since sending runs on and decides whether a late response is still worth waiting for.
 * The last unanswered request and the last completed one are shared by all handlers, the first to
 * recognise repeats, the second for reports.
 */
#include "network/network_handler.h"

#include "engine_ext/json_request.h"
#include "foundation/log.h"
#include "host/time/clock.h"
#include "native/system/system_bridge.h"
#include "network/client.h"
#include "shell/answer.h"
#include "wire/cipher.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <random>

namespace velmorine {
namespace {

double Now() { return host::Clock::realTime; }

std::string CipherKey() { return SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER); }

// The last request, until its response has been read. If the next request is the same, such as a retry by the player,
// it reuses the IV, so that the server can repeat its response instead of charging the player twice.
struct {
    std::string requestText, iv;
} unansweredRequest;

// The last completed request. Converted to text only on demand, because responses can be long.
struct CompletedRequest {
    // SaveAsLastCompleted() fills these fields by position, so their order must match its
    // initialiser list.
    wire::Request call;
    std::string clazzVersion, httpError, httpErrorStatus;
    bool ignoreAsset = false;
    int status = 0, externalOptionFlag = 0;
    wire::Response response;
    double latencyTimeSec = 0;
};
std::optional<CompletedRequest> lastCompletedRequest;

using ReportJson = nlohmann::ordered_json;

ReportJson ToReportJson(const wire::Json& value) { return value ? ReportJson(*value) : ReportJson(); }
// Keeps the structure, object keys, numbers and booleans, so that a report still shows the shape
// of the data: {"id": "ab", "n": 3} becomes {"id": "...", "n": 3}.
ReportJson RedactTexts(ReportJson value) {
    if (value.is_string()) return "...";
    if (value.is_structured())
        for (auto& element : value) element = RedactTexts(std::move(element));
    return value;
}

std::string RandomLetters(size_t count) {
    static std::random_device randomDevice;
    std::uniform_int_distribution randomLetter('A' + 0, 'Z' + 0);
    std::string text(count, 0);
    for (char& character : text) character = randomLetter(randomDevice);
    return text;
}

}

int NetworkHandler::code() const {
    switch (status) {
        case STATUS::Succeed:
        case STATUS::FailedApi: return response.code;
        case STATUS::FailedHttp: return ResponseCode::HTTP_ERROR;
        case STATUS::FailedTimeout: return ResponseCode::TIMEOUT;
        case STATUS::FailedTimeoutAndDispose: return ResponseCode::TIMEOUT_AND_DISPOSE;
        default: return 0;
    }
}

std::string NetworkHandler::ToString() const {
    return fmt::format("{}.{}: code {}{}{}, {:.3f} s", request.call.clazz, request.call.method, code(),
                       httpError.empty() ? "" : ", ", httpError, latencyTimeSec);
}

void NetworkHandler::SaveAsLastCompleted() const {
    lastCompletedRequest = {request.call, request.clazzVersion, httpError, httpErrorStatus, request.ignoreAsset,
                            int(status),  externalOptionFlag,   response,  latencyTimeSec};
}

std::string NetworkHandler::lastInstance() {
    if (!lastCompletedRequest) return "";
    const wire::Request& call = lastCompletedRequest->call;
    ReportJson result = ToReportJson(lastCompletedRequest->response.result), invokes = ReportJson::array();
    if (call.clazz == "Account") result = RedactTexts(std::move(result));
    for (auto& invoke : lastCompletedRequest->response.invoke)
        invokes.push_back({{"method", invoke.method}, {"params", RedactTexts(ToReportJson(invoke.paramz))}});
    const ReportJson report = {
        {"status", lastCompletedRequest->status},
        {"response", {{"code", lastCompletedRequest->response.code}, {"result", result}, {"invoke", invokes}}},
        {"httpError", lastCompletedRequest->httpError},
        {"httpErrorStatus", lastCompletedRequest->httpErrorStatus},
        {"request",
         {{"clazzVersion", lastCompletedRequest->clazzVersion},
          {"ignoreAsset", lastCompletedRequest->ignoreAsset},
          {"clazz", call.clazz},
          {"method", call.method},
          {"paramz", RedactTexts(ToReportJson(call.paramz))}}},
        {"latencyTimeSec", lastCompletedRequest->latencyTimeSec},
        {"externalOptionFlag", lastCompletedRequest->externalOptionFlag}};
    // With the replace handler, invalid UTF-8 in a string yields a replacement character; by
    // default, dump() would throw.
    return report.dump(2, ' ', false, ReportJson::error_handler_t::replace);
}

void NetworkHandler::setTimer(double waitSec, double disposeSec) {
    waitTimeSec_ = waitSec < 0 ? timeoutDefaultSec : waitSec;
    // setTimer(-1, 60) waits 20 s and disposes after 60 s. setTimer(30, 10) uses 30 s for both,
    // because the dispose time may not be shorter than the timeout.
    disposeTimeSec_ = std::max(disposeSec, waitTimeSec_);
}

void NetworkHandler::pauseTimer() {
    // Only the first of several pauses sets the start time; otherwise a repeated call would
    // shorten the measured pause.
    if (!std::exchange(isPaused_, true)) startPauseTimeSec_ = Now();
}

void NetworkHandler::resumeTimer() {
    if (std::exchange(isPaused_, false)) pausedTimeSec_ += Now() - startPauseTimeSec_;
}

void NetworkHandler::setSuspended(bool isSuspended) {
    const auto lastHandler = lastCall.lock();
    if (!lastHandler || lastHandler->status != STATUS::None) return;
    if (isSuspended) lastHandler->pauseTimer();
    else lastHandler->resumeTimer();
}

void NetworkHandler::NotifyCaller() {
    // The callback is taken out before it runs, so a nested call finds it empty and can't run it
    // again.
    if (const Callback callback = std::exchange(request.callback, {})) callback(*this);
}

double NetworkHandler::getRequestRealDeltaTimeSec() const { return Now() - requestStartTimeSec_; }
double NetworkHandler::getWaitDeltaTimeSec() const { return Now() - waitStartTimeSec_ - pausedTimeSec_; }

// A finished response can be read at any age, but a pending one is awaited only until the dispose
// time since sending has passed. Without www_, there is nothing left to wait for.
bool NetworkHandler::isRetry() const { return www_ && (isDoneWWW() || getRequestRealDeltaTimeSec() < disposeTimeSec_); }

void NetworkHandler::cancel() {
    status = STATUS::Canceled;
    www_.reset();
    // The guard must exist before the callback is taken out, because the discarded callback is
    // destroyed at the end of the next statement, while the guard is still alive.
    const CancelDroppedCallbacks guard;
    std::exchange(request.callback, {});
}

void NetworkHandler::Send() {
    const std::string requestText = wire::WriteRequest(request.call);
    // An IV that is already set is kept. Otherwise, text identical to the unanswered request takes
    // over its IV, and different text gets 16 new letters.
    if (request.iv.empty())
        request.iv = requestText == unansweredRequest.requestText ? unansweredRequest.iv : RandomLetters(16);
    unansweredRequest = {requestText, request.iv};
    auto body =
        Client::sendEncrypted ? Cipher::encrypt(CipherKey(), request.iv, requestText) : std::optional(requestText);
    if (!body) return Log("the server's encryption key is missing or doesn't have 32 characters");
    host::WebCall webCall{.url = Client::endpoint, .postBody = std::move(body)};
    auto addHeader = [&](const char* name, const std::string& value) { webCall.headers.emplace_back(name, value); };
    addHeader(wire::HEADER_IV, request.iv);
    addHeader(wire::HEADER_API_VERSION, std::to_string(wire::API_VERSION));
    if (!request.clazzVersion.empty()) addHeader(wire::HEADER_CLASS_VERSION, request.clazzVersion);
    addHeader(wire::HEADER_ASSET_VERSION, std::to_string(Client::assetVersion()));
    addHeader(wire::HEADER_ASSET_IGNORE, request.ignoreAsset ? "true" : "false");
    if (!Client::accessToken.empty()) addHeader(wire::HEADER_ACCESS_TOKEN, Client::accessToken);
    www_.emplace(std::move(webCall));
    // Only sending sets this time. StartTimer() leaves it alone, so several waits for one response
    // add up towards the dispose time.
    requestStartTimeSec_ = Now();
}

void NetworkHandler::StartTimer() {
    pausedTimeSec_ = 0;
    // isPaused_ isn't changed. If the timer is paused now, resumeTimer() will count the pause from
    // this moment, not from before the wait.
    waitStartTimeSec_ = startPauseTimeSec_ = Now();
}

bool NetworkHandler::PollResponse() {
    if (!www_) {  // the request was never sent, because it couldn't be encrypted
        SetResponse({.code = ResponseCode::EXCEPT});
        return true;
    }
    const double secondsSinceSent = getRequestRealDeltaTimeSec();
    if (isDoneWWW() && secondsSinceSent >= testLatencyTimeSec_) {
        latencyTimeSec = secondsSinceSent;
        ReadResponse();
        www_.reset();
        return true;
    }
    const double waitedSeconds = getWaitDeltaTimeSec();
    // getWaitDeltaTimeSec() still includes a pause in progress, so isPaused_ must be checked too,
    // or a long pause would end in a timeout.
    if (isPaused_ || waitTimeSec_ == 0 || waitedSeconds <= waitTimeSec_) return false;
    latencyTimeSec = waitedSeconds;
    // With the defaults, a timeout just over 20 s after sending is FailedTimeout; after further
    // waits, one 61 s after sending is FailedTimeoutAndDispose.
    status = secondsSinceSent > disposeTimeSec_ ? STATUS::FailedTimeoutAndDispose : STATUS::FailedTimeout;
    return true;
}

void NetworkHandler::SetResponse(wire::Response newResponse) {
    response = std::move(newResponse);
    status = response.code < 0 ? STATUS::FailedApi : STATUS::Succeed;
}

void NetworkHandler::ReadResponse() {
    if (!www_->error().empty()) {
        // unansweredRequest stays as it is here, so resending the same text reuses the IV.
        httpError = www_->error();
        httpErrorStatus = EngineExtension::GetHttpStatus(*www_);
        status = STATUS::FailedHttp;
        return;
    }
    std::optional<std::string> text = www_->TakeBody();
    if (Client::isCryption) text = Cipher::decrypt(CipherKey(), request.iv, *text);
    if (!text) {
        response = {.code = ResponseCode::REQUIRED_UPDATE_CLIENT};
        status = STATUS::FailedApi;
    } else if (auto parsedResponse = wire::ReadResponse(*text)) {
        SetResponse(std::move(*parsedResponse));
        unansweredRequest = {};
    } else {  // the response is invalid, so its code stays 0
        response = {};
        status = STATUS::FailedApi;
    }
}

}
