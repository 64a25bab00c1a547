#pragma once
#include "foundation/log.h"
#include "network/client.h"

#include <tuple>

namespace velmorine {

// Listens for what the server tells unasked, with the types of its values:
//     OnPush<int32_t, int32_t>("diamondStatus", [](int32_t paid, int32_t free) { … });
template <class... A>
Subscription OnPush(const std::string& name, std::type_identity_t<std::function<void(A...)>> listener) {
    return Client::registInvokeListener(name, [name, listener = std::move(listener)](const wire::Json& paramz) {
        std::tuple<A...> values;
        auto read = [&](A&... each) { return wire::ReadValues(paramz, {ValueOf(each)...}); };
        if (std::apply(read, values)) std::apply(listener, std::move(values));
        else Log("{}: the server told it with other values", name);
    });
}

// What the line to the server keeps for itself, and what waits in the commands until the rewards are shown. For as long
// as the result lives.
[[nodiscard]] std::vector<Subscription> ListenForCommands();

}
