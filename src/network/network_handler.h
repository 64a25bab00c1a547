#pragma once
#include "host/web/web_request.h"
#include "wire/envelope.h"
#include "wire/response_code.h"

#include <functional>

namespace velmorine {

// A request to the server, from queueing to completion. Times are in seconds of real time.
class NetworkHandler : public std::enable_shared_from_this<NetworkHandler> {
public:
    enum class STATUS { None, Succeed, FailedApi, FailedHttp, FailedTimeout, FailedTimeoutAndDispose, Canceled };
    using Callback = std::function<void(const NetworkHandler& handler)>;
    struct Request {
        Callback callback;  // called at most once
        wire::Request call;
        std::string clazzVersion;  // server class version; empty for the default
        bool ignoreAsset = false, isUrgent = false, hasRenewedToken = false;
        std::string iv;  // initialization vector; retries usually keep it, so that the server recognises them
    };
    explicit NetworkHandler(Request request) : request(std::move(request)) {}

    Request request;
    STATUS status = STATUS::None;
    wire::Response response;
    std::string httpError, httpErrorStatus;
    double latencyTimeSec = 0;
    int externalOptionFlag = 0;  // 0 or ApiExceptControl::FLAG_IGNORE

    int code() const;  // ResponseCode; 0 before completion, after cancellation and for responses that can't be parsed
    bool isDone() const { return status != STATUS::None; }
    bool isSucceed() const { return status == STATUS::Succeed; }
    bool isFailed() const { return status >= STATUS::FailedApi; }  // a cancelled request also counts as failed
    bool isCanceled() const { return status == STATUS::Canceled; }
    std::string ToString() const;  // for logs: method, code and duration

    static constexpr double timeoutDefaultSec = 20, disposeDefaultSec = 60;
    // `waitSec` is the timeout: 0 for none, negative for the default. If a request that has timed out is retried within
    // `disposeSec` of being sent, the game keeps waiting for the first response instead of sending the request again.
    void setTimer(double waitSec, double disposeSec);
    void setTestLatency(double seconds) { testLatencyTimeSec_ = seconds; }  // minimum time until a response is accepted
    void pauseTimer();
    void resumeTimer();
    static void setSuspended(bool isSuspended);  // pauses or resumes the timeout of the last request

    double getRequestRealDeltaTimeSec() const;                      // since the request was sent
    double getWaitDeltaTimeSec() const;                             // since waiting began, excluding completed pauses
    bool isDoneWWW() const { return !www_ || www_->isFinished(); }  // no response is pending

    // Removes the request from the queue and completes it with `newResponse` instead of the server's response.
    void doFake(wire::Response newResponse);

    void NotifyCaller();   // calls the callback, at most once
    bool isRetry() const;  // whether to keep waiting for the first response instead of resending the request
    void cancel();         // doesn't call the callback

    static inline std::weak_ptr<NetworkHandler> lastCall;
    static inline int lastErrorCode = 0;
    // The last completed request and its response, as JSON for reports. Empty if no request has been completed. Strings
    // that may be secret are replaced with "...": all those in parameters and push messages, and in the results of
    // Account methods.
    static std::string lastInstance();

private:
    friend class Client;
    void SaveAsLastCompleted() const;  // makes lastInstance() return this request
    void Send();
    void StartTimer();
    bool PollResponse();  // called every frame until it returns true, because the request has finished or timed out
    void ReadResponse();
    void SetResponse(wire::Response newResponse);

    std::optional<host::WebRequest> www_;
    double requestStartTimeSec_ = 0, waitStartTimeSec_ = 0, startPauseTimeSec_ = 0, pausedTimeSec_ = 0;
    double waitTimeSec_ = timeoutDefaultSec, disposeTimeSec_ = disposeDefaultSec, testLatencyTimeSec_ = 0;
    bool isPaused_ = false;
};

}
