#pragma once
#include "foundation/log.h"
#include "network/client.h"

#include <tuple>

namespace velmorine {

// Calls `listener` for push messages called `name`. Their values must match the listener's parameter types:
//     OnPush<int32_t, int32_t>("diamondStatus", [](int32_t paid, int32_t free) { … });
template <class... A>
Subscription OnPush(const std::string& name, std::type_identity_t<std::function<void(A...)>> listener) {
    return Client::registInvokeListener(name, [name, listener = std::move(listener)](const wire::Json& paramz) {
        std::tuple<A...> values;
        auto readValues = [&](A&... value) { return wire::ReadValues(paramz, {ValueOf(value)...}); };
        if (std::apply(readValues, values)) std::apply(listener, std::move(values));
        else Log("push message {}: unexpected values", name);
    });
}

// Registers handlers for responses that update Client or a table, and for some push messages. The handlers for push
// messages are removed when the returned subscriptions are destroyed.
[[nodiscard]] std::vector<Subscription> RegisterPushHandlers();

}
