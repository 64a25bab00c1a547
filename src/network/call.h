#pragma once
#include "network/client.h"
#include "shell/answer.h"
#include "wire/method.h"

#include <map>

namespace velmorine {

template <class R> struct CallResult {
    struct None {};
    int code = 0;  // ResponseCode
    bool isSucceed = false;
    std::conditional_t<std::is_void_v<R>, None, R> result{};  // default-constructed if the server returned none
    wire::Json json;

    // Parses the result, or one of its members, as a `T`. Returns std::nullopt if it is missing or invalid.
    template <class T> std::optional<T> Read(const std::string& memberName = "") const {
        T value{};
        return wire::Read(ValueOf(value), json, memberName.c_str()) ? std::optional(std::move(value)) : std::nullopt;
    }
};

// Called after a successful request, before its caller receives the result. Not called if a result is expected, but the
// response has none at all. Each method has at most one handler.
template <class R> using SuccessHandler = std::function<void(CallResult<R>& reply, const wire::Request& request)>;
template <class R> inline std::map<std::pair<std::string, std::string>, SuccessHandler<R>> successHandlers;
template <class R, class... A, class Handler> void SetSuccessHandler(const Method<R(A...)>& method, Handler onSuccess) {
    successHandlers<R>[{method.clazz, method.method}] = [&method, onSuccess](CallResult<R>& reply,
                                                                             const wire::Request& request) {
        if (auto parameters = method.ReadParameters(request))
            std::apply([&](A&... arguments) { onSuccess(reply, arguments...); }, *parameters);
    };
}

// A request that has been queued. It is sent even if nothing awaits it.
//     auto reply = co_await StoreCommand::buyHeadphone(code).setTimer(60);
// Cancelling the request also cancels the coroutine that awaits it.
template <class R> class Call {
public:
    Call(wire::Request request, bool ignoreAsset, const char* memberName)
        : handler(Client::request([setReply = answer_.MakeCallback(), memberName](
                                      const NetworkHandler& handler) { setReply(CreateResult(handler, memberName)); },
                                  ignoreAsset, std::move(request))) {}

    Call& setTimer(double waitSec, double disposeSec = -1) { return handler->setTimer(waitSec, disposeSec), *this; }
    Call& setExternalOption(int flag) { return handler->externalOptionFlag = flag, *this; }
    Call& Prioritize() { return Client::prioritize(handler), *this; }
    Answer<CallResult<R>> operator co_await() { return std::move(answer_); }

private:
    static CallResult<R> CreateResult(const NetworkHandler& handler, [[maybe_unused]] const char* memberName) {
        CallResult<R> reply{.code = handler.code(), .isSucceed = handler.isSucceed()};
        if (!reply.isSucceed) return reply;
        reply.json = handler.response.result;
        if constexpr (!std::is_void_v<R>)
            if (reply.json) wire::Read(ValueOf(reply.result), reply.json, memberName);
        const wire::Request& call = handler.request.call;
        const auto found = successHandlers<R>.find({call.clazz, call.method});
        if (found != successHandlers<R>.end() && (reply.json || std::is_void_v<R>)) found->second(reply, call);
        return reply;
    }

    Answer<CallResult<R>> answer_;

public:
    const Client::Handler handler;
};

template <class R, class... A> Call<R> Method<R(A...)>::operator()(A... values) const {
    return {CreateRequest(values...), ignoreAsset || (wire::IgnoresAsset(values) || ...), member};
}

}
