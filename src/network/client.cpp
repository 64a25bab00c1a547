/*
 * Sends queued requests one at a time and distributes their responses. request() and the retry
 * methods add a handler to the queue and make sure that ProcessQueue() runs. That coroutine takes
 * the front handler, sends it, polls it once per frame and passes it to DispatchResponse(), which
 * delivers push messages first, then notifies the caller or, after a failure, the exception
 * handlers. These may queue the request again. The queue has no lock, so use it from the thread
 * that runs the coroutine.
 */
#include "network/client.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/event/broadcast_tunnel.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "host/task/waits.h"

#include <list>

namespace velmorine {
namespace {

constexpr const char* ASSET_VERSION_KEY = "assetVersion";

using PushTunnel = BroadcastTunnel<std::string, wire::Json>;
using FailureTunnel = BroadcastTunnel<int, Client::Handler>;

// Requests that wait for their turn. The one in progress has already been removed, so stopAll()
// and prioritize() don't find it here.
std::list<Client::Handler> queue;
Ref<host::Job> queueTask;

// Catches exceptions, so that a failing callback can't stop the queue.
void CallSafely(const Client::Handler& handler, auto callback) {
    try {
        callback();
    } catch (const std::exception& error) { Log("error while handling {}: {}", handler->ToString(), error.what()); }
}

}

Client::Handler Client::request(NetworkHandler::Callback callback, std::string clazzVersion, bool ignoreAsset,
                                wire::Request call) {
    auto handler = std::make_shared<NetworkHandler>(NetworkHandler::Request{.callback = std::move(callback),
                                                                            .call = std::move(call),
                                                                            .clazzVersion = std::move(clazzVersion),
                                                                            .ignoreAsset = ignoreAsset});
    queue.push_back(handler);
    StartQueue();
    return handler;
}

// With A, B and C queued, prioritizing C gives C, A, B. If the handler is no longer queued, only
// the flag is set. The flag is part of the request, so it also applies to a retry.
void Client::prioritize(const Handler& handler) {
    const auto found = std::find(queue.begin(), queue.end(), handler);
    if (found != queue.end()) queue.splice(queue.begin(), queue, found);
    handler->request.isUrgent = true;
}

Client::Handler Client::requestRetry(const Handler& failedHandler) {
    Handler handler = failedHandler;
    if (!failedHandler->isRetry()) {
        // Moves the request out before cancel(), so the old handler no longer holds the callback
        // of the waiting caller. The IV moves along unchanged.
        handler = std::make_shared<NetworkHandler>(std::exchange(failedHandler->request, {}));
        failedHandler->cancel();
    }
    // Makes the queue process the request again. If isRetry() was true, the queue keeps waiting for the first response.
    handler->status = NetworkHandler::STATUS::None;
    queue.push_front(handler);
    StartQueue();
    return handler;
}

Client::Handler Client::requestRetryWithNewToken(const Handler& failedHandler, const std::string& oldToken) {
    auto& request = failedHandler->request;
    // Change the request before calling requestRetry(), which may move it out of failedHandler and
    // leave this reference with an empty one.
    request.hasRenewedToken = true;
    request.iv.clear();  // uses a new IV, because a server may answer a repeated one with its previous response
    if (!oldToken.empty()) wire::ReplaceParameter(request.call.paramz, oldToken, accessToken);
    return requestRetry(failedHandler);
}

Client::Handler Client::requestFake(NetworkHandler::Callback callback, wire::Request call) {
    auto handler = std::make_shared<NetworkHandler>(
        NetworkHandler::Request{.callback = std::move(callback), .call = std::move(call)});
    handler->doFake({.code = ResponseCode::OK});
    return handler;
}

// Completes the request without the server, wherever it is: waiting, in progress or never queued.
// If it is in progress, ProcessQueue() sees isDone() and moves on without dispatching it again.
// The handler must be owned by a shared_ptr, or shared_from_this() throws.
void NetworkHandler::doFake(wire::Response newResponse) {
    queue.remove(shared_from_this());
    www_.reset();
    SetResponse(std::move(newResponse));
    Client::DispatchResponse(shared_from_this());
}

void Client::stopAll() {
    // Empties the queue before cancelling, so a request added by a cancelled one's code can't
    // disturb this loop.
    for (auto& handler : std::exchange(queue, {})) handler->cancel();
}

void Client::StartQueue() {
    if (!queueTask) queueTask = CoroutineTaskManager::AddTask(ProcessQueue());
}

host::Routine Client::ProcessQueue() {
    while (!queue.empty()) {
        // Checks only the front request, which is why prioritize() also moves its request there.
        if (isPaused() && !queue.front()->request.isUrgent) {
            co_await host::NextFrame();
            continue;
        }
        const Handler handler = std::move(queue.front());
        queue.pop_front();
        if (handler->isCanceled()) continue;
        NetworkHandler::lastCall = handler;
        // A retry that is still waiting for its first response already has a transfer, so only its
        // timer starts again.
        if (!handler->www_) handler->Send();
        handler->StartTimer();
        for (;;) {
            co_await host::NextFrame();
            if (handler->isDone()) break;  // cancelled, or completed by doFake()
            if (!handler->PollResponse()) continue;
            DispatchResponse(handler);
            break;
        }
    }
}

void Client::DispatchResponse(const Handler& handler) {
    handler->SaveAsLastCompleted();
    // Each message gets its own CallSafely(), so a failing listener stops neither the other
    // messages nor the result.
    for (auto& invoke : handler->response.invoke)
        CallSafely(handler, [&] { notifyInvoke(invoke.method, invoke.paramz); });
    if (handler->isSucceed()) return CallSafely(handler, [&] { handler->NotifyCaller(); });
    // RANKING_EVENT_NO_OPEN isn't logged, because the game requests the ranking event even if there is none.
    if (handler->code() != ResponseCode::RANKING_EVENT_NO_OPEN) Log("{}", handler->ToString());
    // Set before the handlers run, because ApiExceptControl::Except(0) reads it.
    NetworkHandler::lastErrorCode = handler->code();
    CallSafely(handler, [&] { notifyException(handler); });
}

Subscription Client::registInvokeListener(const std::string& name, std::function<void(const wire::Json&)> listener) {
    return PushTunnel::Add(name, std::move(listener));
}
Subscription Client::registExceptionHandler(std::function<void(const Handler&)> handler) {
    // All failures share the key 0, which notifyException() also uses. It isn't a response code.
    return FailureTunnel::Add(0, std::move(handler));
}

void Client::notifyInvoke(const std::string& name, const wire::Json& paramz) { PushTunnel::Notify(name, paramz); }
void Client::notifyException(const Handler& failedHandler) { FailureTunnel::Notify(0, failedHandler); }
bool Client::unregistInvokeListenerAllByName(const std::string& name) { return PushTunnel::RemoveAllByKey(name); }
void Client::unregistInvokeListenerAll() { PushTunnel::RemoveAll(); }
void Client::unregistExceptionHandlerAll() { FailureTunnel::RemoveAll(); }

int Client::assetVersion() { return Preferences::GetInt(ASSET_VERSION_KEY); }
void Client::SetAssetVersion(int version) { Preferences::SetInt(ASSET_VERSION_KEY, version); }

}
