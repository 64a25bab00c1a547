#pragma once
#include "host/web/web_request.h"
#include "network/wire/envelope.h"
#include "network/wire/response_code.h"

#include <functional>

namespace velmorine {

// One question to the server, from its place in the queue to its end. Seconds are real ones.
class NetworkHandler {
public:
    enum class STATUS { None, Succeed, FailedApi, FailedHttp, FailedTimeout, FailedTimeoutAndDispose, Canceled };
    using Callback = std::function<void(NetworkHandler& handler)>;
    struct Request {
        Callback callback;  // at most once
        std::string clazzVersion;
        bool ignoreAsset = false;
        wire::Request call;
        std::string vector;  // drawn when it is first sent, and kept if it is sent again
    };
    explicit NetworkHandler(Request request) : request(std::move(request)) {}

    STATUS status = STATUS::None;
    wire::Response response;
    std::string httpError, httpErrorStatus;
    Request request;

    int code() const;  // ResponseCode; 0 while there is none, and if an answer was no answer
    bool isDone() const { return status != STATUS::None; }
    bool isSucceed() const { return status == STATUS::Succeed; }
    bool isFailed() const { return status >= STATUS::FailedApi; }
    bool isCanceled() const { return status == STATUS::Canceled; }

    static constexpr double timeoutDefaultSec = 20, disposeDefaultSec = 60;
    // How long an answer is waited for (0: for ever), and until when a late one still counts if the player waits on.
    NetworkHandler& setTimer(double waitSec, double disposeSec);
    NetworkHandler& setTestLatency(double seconds);  // no answer comes sooner
    NetworkHandler& setExternalOption(int flag);     // ApiExceptControl::FLAG_IGNORE
    void pauseTimer();
    void resumeTimer();
    static void setSuspended(bool isSuspended);  // of the one that is under way
    double getRequestRealDeltaTimeSec() const;
    double getWaitDeltaTimeSec() const;
    double latencyTimeSec = 0;
    int externalOptionFlag = 0;

    bool isRetry() const;  // its answer may still come, so it need not be sent again
    void cancel();         // nobody is answered

    static inline std::weak_ptr<NetworkHandler> lastCall;  // the one that was sent last
    static inline int lastErrorCode = 0;

private:
    friend class Client;
    std::optional<host::WebRequest> www_;
    double requestStartTimeSec_ = 0, waitStartTimeSec_ = 0, startPauseTimeSec_ = 0, pausedTimeSec_ = 0;
    double waitTimeSec_ = timeoutDefaultSec, disposeTimeSec_ = disposeDefaultSec, testLatencyTimeSec_ = 0;
    bool isPaused_ = false;
};

}
