#pragma once
#include "host/web/web_request.h"
#include "wire/envelope.h"
#include "wire/response_code.h"

#include <functional>

namespace velmorine {

// One question to the server, from its place in the queue to its end. Seconds are real ones.
class NetworkHandler : public std::enable_shared_from_this<NetworkHandler> {
public:
    enum class STATUS { None, Succeed, FailedApi, FailedHttp, FailedTimeout, FailedTimeoutAndDispose, Canceled };
    using Callback = std::function<void(const NetworkHandler& handler)>;
    struct Request {
        Callback callback;  // at most once
        wire::Request call;
        std::string clazzVersion;  // of the class on the server; empty: the usual one
        bool ignoreAsset = false, isUrgent = false, isRenewed = false;
        std::string vector;  // drawn when it is first sent, and kept if it is sent again
    };
    explicit NetworkHandler(Request request) : request(std::move(request)) {}

    Request request;
    STATUS status = STATUS::None;
    wire::Response response;
    std::string httpError, httpErrorStatus;
    double latencyTimeSec = 0;
    int externalOptionFlag = 0;  // ApiExceptControl::FLAG_IGNORE

    int code() const;  // ResponseCode; 0 while there is none, and after an answer that was none
    bool isDone() const { return status != STATUS::None; }
    bool isSucceed() const { return status == STATUS::Succeed; }
    bool isFailed() const { return status >= STATUS::FailedApi; }  // or cancelled
    bool isCanceled() const { return status == STATUS::Canceled; }
    std::string ToString() const;  // a line for the log: what it was and how it went, without what passed

    static constexpr double timeoutDefaultSec = 20, disposeDefaultSec = 60;
    // How long an answer is waited for (0: for ever), and until when a late one still counts if the player waits on.
    void setTimer(double waitSec, double disposeSec);
    void setTestLatency(double seconds) { testLatencyTimeSec_ = seconds; }  // no answer comes sooner
    void pauseTimer();
    void resumeTimer();
    static void setSuspended(bool isSuspended);  // of the one that was sent last

    double getRequestRealDeltaTimeSec() const;  // since it was sent
    double getWaitDeltaTimeSec() const;         // since it is waited for, without the pauses that are over
    bool isDoneWWW() const { return !www_ || www_->finished(); }  // nothing more will come

    // As if the server had said that. It is not asked any more, and if it was, its own answer doesn't count.
    void doFake(wire::Response answer);

    void Answer();         // calls back, once
    bool isRetry() const;  // its answer may still come, so it need not be sent again
    void cancel();         // nobody is answered

    static inline std::weak_ptr<NetworkHandler> lastCall;  // the one that was sent last
    static inline int lastErrorCode = 0;
    // The last one that has ended, and its answer, as JSON for reports: without passwords, tokens and what players
    // write. Empty if there is none.
    static std::string lastInstance();

private:
    friend class Client;
    void Remember() const;  // for lastInstance
    void Send();
    void StartWait();
    bool EndsWait();  // asked once a frame, until it has ended
    void ReadAnswer();
    void Take(wire::Response answer);

    std::optional<host::WebRequest> www_;
    double requestStartTimeSec_ = 0, waitStartTimeSec_ = 0, startPauseTimeSec_ = 0, pausedTimeSec_ = 0;
    double waitTimeSec_ = timeoutDefaultSec, disposeTimeSec_ = disposeDefaultSec, testLatencyTimeSec_ = 0;
    bool isPaused_ = false;
};

}
