#pragma once
#include "foundation/log.h"

namespace velmorine::host {

// Whether service stubs log their calls. The game turns this off when it has a window: players might think that they
// are being tracked, though nothing leaves their machine.
inline bool logsStubCalls = true;

template <class... T> void LogStubCall(fmt::format_string<T...> text, T&&... values) {
    if (logsStubCalls) Log(text, std::forward<T>(values)...);
}

}
