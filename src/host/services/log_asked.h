#pragma once
#include "foundation/log.h"

namespace velmorine::host {

// What the stand-ins are asked is for who tries the game out without a window. A player would think that he is
// followed, though nothing leaves his machine.
inline bool logsAsked = true;

template <class... T> void LogAsked(fmt::format_string<T...> text, T&&... values) {
    if (logsAsked) Log(text, std::forward<T>(values)...);
}

}
