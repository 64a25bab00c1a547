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

double Now() { return host::Clock::real; }

std::string CipherKey() { return SystemBridge::CopyStringManaged(SystemBridge::SYSBRIDGE_KEY_CIPHER); }

// The last request, until its response has been read. If the next request is the same, such as a retry by the player,
// it reuses the IV: the server then repeats its response and doesn't charge the player twice.
struct {
    std::string question, vector;
} unread;

// The last completed request. Converted to text only on demand, because responses can be long.
struct Ended {
    wire::Request call;
    std::string clazzVersion, httpError, httpErrorStatus;
    bool ignoreAsset = false;
    int status = 0, externalOptionFlag = 0;
    wire::Response response;
    double latencyTimeSec = 0;
};
std::optional<Ended> ended;

using Text = nlohmann::ordered_json;

Text Shown(const wire::Json& value) { return value ? Text(*value) : Text(); }
Text WithoutTexts(Text value) {
    if (value.is_string()) return "...";
    if (value.is_structured())
        for (auto& each : value) each = WithoutTexts(std::move(each));
    return value;
}

std::string RandomLetters(size_t count) {
    static std::random_device source;
    std::uniform_int_distribution letter('A' + 0, 'Z' + 0);
    std::string text(count, 0);
    for (char& each : text) each = letter(source);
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

void NetworkHandler::Remember() const {
    ended = {request.call, request.clazzVersion, httpError, httpErrorStatus, request.ignoreAsset,
             int(status),  externalOptionFlag,   response,  latencyTimeSec};
}

std::string NetworkHandler::lastInstance() {
    if (!ended) return "";
    const wire::Request& call = ended->call;
    Text result = Shown(ended->response.result), invokes = Text::array();
    if (call.clazz == "Account") result = WithoutTexts(std::move(result));
    for (auto& invoke : ended->response.invoke)
        invokes.push_back({{"method", invoke.method}, {"params", WithoutTexts(Shown(invoke.paramz))}});
    const Text all = {{"status", ended->status},
                      {"response", {{"code", ended->response.code}, {"result", result}, {"invoke", invokes}}},
                      {"httpError", ended->httpError},
                      {"httpErrorStatus", ended->httpErrorStatus},
                      {"request",
                       {{"clazzVersion", ended->clazzVersion},
                        {"ignoreAsset", ended->ignoreAsset},
                        {"clazz", call.clazz},
                        {"method", call.method},
                        {"paramz", WithoutTexts(Shown(call.paramz))}}},
                      {"latencyTimeSec", ended->latencyTimeSec},
                      {"externalOptionFlag", ended->externalOptionFlag}};
    return all.dump(2, ' ', false, Text::error_handler_t::replace);
}

void NetworkHandler::setTimer(double waitSec, double disposeSec) {
    waitTimeSec_ = waitSec < 0 ? timeoutDefaultSec : waitSec;
    disposeTimeSec_ = std::max(disposeSec, waitTimeSec_);
}

void NetworkHandler::pauseTimer() {
    if (!std::exchange(isPaused_, true)) startPauseTimeSec_ = Now();
}

void NetworkHandler::resumeTimer() {
    if (std::exchange(isPaused_, false)) pausedTimeSec_ += Now() - startPauseTimeSec_;
}

void NetworkHandler::setSuspended(bool isSuspended) {
    const auto last = lastCall.lock();
    if (!last || last->status != STATUS::None) return;
    if (isSuspended) last->pauseTimer();
    else last->resumeTimer();
}

void NetworkHandler::Answer() {
    if (const Callback callback = std::exchange(request.callback, {})) callback(*this);
}

double NetworkHandler::getRequestRealDeltaTimeSec() const { return Now() - requestStartTimeSec_; }
double NetworkHandler::getWaitDeltaTimeSec() const { return Now() - waitStartTimeSec_ - pausedTimeSec_; }

bool NetworkHandler::isRetry() const { return www_ && (isDoneWWW() || getRequestRealDeltaTimeSec() < disposeTimeSec_); }

void NetworkHandler::cancel() {
    status = STATUS::Canceled;
    www_.reset();
    const Silence silence;
    std::exchange(request.callback, {});
}

void NetworkHandler::Send() {
    const std::string question = wire::WriteRequest(request.call);
    if (request.vector.empty()) request.vector = question == unread.question ? unread.vector : RandomLetters(16);
    unread = {question, request.vector};
    auto body =
        Client::sendEncrypted ? Cipher::encrypt(CipherKey(), request.vector, question) : std::optional(question);
    if (!body) return Log("the encryption key for the server is missing from the settings, or its length is not 32");
    host::WebCall call{.url = Client::endpoint, .post = std::move(body)};
    auto add = [&](const char* name, const std::string& value) { call.headers.emplace_back(name, value); };
    add(wire::HEADER_VECTOR, request.vector);
    add(wire::HEADER_API_VERSION, std::to_string(wire::API_VERSION));
    if (!request.clazzVersion.empty()) add(wire::HEADER_CLASS_VERSION, request.clazzVersion);
    add(wire::HEADER_ASSET_VERSION, std::to_string(Client::assetVersion()));
    add(wire::HEADER_ASSET_IGNORE, request.ignoreAsset ? "true" : "false");
    if (!Client::accessToken.empty()) add(wire::HEADER_ACCESS_TOKEN, Client::accessToken);
    www_.emplace(std::move(call));
    requestStartTimeSec_ = Now();
}

void NetworkHandler::StartWait() {
    pausedTimeSec_ = 0;
    waitStartTimeSec_ = startPauseTimeSec_ = Now();
}

bool NetworkHandler::EndsWait() {
    if (!www_) {  // not sent, because the encryption key is missing
        Take({.code = ResponseCode::EXCEPT});
        return true;
    }
    const double elapsed = getRequestRealDeltaTimeSec();
    if (isDoneWWW() && elapsed >= testLatencyTimeSec_) {
        latencyTimeSec = elapsed;
        ReadAnswer();
        www_.reset();
        return true;
    }
    const double waited = getWaitDeltaTimeSec();
    if (isPaused_ || waitTimeSec_ == 0 || waited <= waitTimeSec_) return false;
    latencyTimeSec = waited;
    status = elapsed > disposeTimeSec_ ? STATUS::FailedTimeoutAndDispose : STATUS::FailedTimeout;
    return true;
}

void NetworkHandler::Take(wire::Response answer) {
    response = std::move(answer);
    status = response.code < 0 ? STATUS::FailedApi : STATUS::Succeed;
}

void NetworkHandler::ReadAnswer() {
    if (!www_->error().empty()) {
        httpError = www_->error();
        httpErrorStatus = EngineExtension::GetHttpStatus(*www_);
        status = STATUS::FailedHttp;
        return;
    }
    std::optional<std::string> text = www_->TakeBody();
    if (Client::isCryption) text = Cipher::decrypt(CipherKey(), request.vector, *text);
    if (!text) {
        response = {.code = ResponseCode::REQUIRED_UPDATE_CLIENT};
        status = STATUS::FailedApi;
    } else if (auto read = wire::ReadResponse(*text)) {
        Take(std::move(*read));
        unread = {};
    } else {  // invalid response: code 0
        response = {};
        status = STATUS::FailedApi;
    }
}

}
