#pragma once
#include "wire/envelope.h"

#include <tuple>
#include <utility>

namespace velmorine {

template <class R> class Call;  // defined in network/call.h

struct IgnoreAsset {  // sent as an HTTP header: whether the server accepts any master data version
    bool value = false;
    constexpr IgnoreAsset(bool value = false) : value(value) {}
};
template <class N> struct MinusOneAsZero {  // -1 is sent as 0
    N value{};
    MinusOneAsZero(N number = 0) : value(number == -1 ? 0 : number) {}
};

namespace wire {
template <class T> Value ToParameter(T& value) { return ValueOf(value); }
template <class N> Value ToParameter(MinusOneAsZero<N>& value) { return ValueOf(value.value); }
inline Value ToParameter(IgnoreAsset&) { return {}; }
template <class T> bool IgnoresAsset(const T& value) {
    if constexpr (std::is_same_v<T, IgnoreAsset>) return value.value;
    else return false;
}
}

template <class Signature> struct Method;  // void(…) for methods without a result, or whose result has no fixed type

// A remote procedure on the server. Its signature defines the parameters and the result for both sides. To call it, the
// game includes network/call.h:
//     auto reply = co_await AttendanceCommand::checkAttendance();
// The server reads the parameters with ReadParameters() and creates the result with WriteResult().
template <class R, class... A> struct Method<R(A...)> {
    const char *clazz, *method;
    const char* member = "";  // the member that contains the result; "" if the result isn't wrapped in an object
    bool ignoreAsset = false;

    constexpr Method(const char* clazz, const char* method, const char* member = "")
        : clazz(clazz), method(method), member(member) {}
    constexpr Method(const char* clazz, const char* method, IgnoreAsset ignore)
        : clazz(clazz), method(method), ignoreAsset(ignore.value) {}

    Call<R> operator()(A... values) const;

    bool Matches(const wire::Request& request) const { return request.clazz == clazz && request.method == method; }
    wire::Request CreateRequest(A... values) const {
        return {clazz, method, wire::WriteValues({wire::ToParameter(values)...})};
    }
    std::optional<std::tuple<A...>> ReadParameters(
        const wire::Request& request) const {  // std::nullopt if any parameter is invalid
        std::tuple<A...> values;
        const bool isValid = std::apply(
            [&](auto&... value) { return wire::ReadValues(request.paramz, {wire::ToParameter(value)...}); }, values);
        return isValid ? std::optional(std::move(values)) : std::nullopt;
    }
    template <class T> wire::Json WriteResult(T result) const {
        static_assert(std::is_same_v<T, R> || std::is_void_v<R>);
        return wire::Write(ValueOf(result), member);
    }
};

}
