#pragma once
#include "foundation/log.h"

namespace velmorine::host {

// Whether the stubs that replace online services log their calls. Turned off if the game has a window, because players
// who read the log might think that they are being tracked.
inline bool logsStubCalls = true;

template <class... T> void LogStubCall(fmt::format_string<T...> text, T&&... values) {
    if (logsStubCalls) Log(text, std::forward<T>(values)...);
}

}
