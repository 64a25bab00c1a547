#pragma once
#include "foundation/log.h"

#include <fmt/format.h>

#include <concepts>
#include <stdexcept>
#include <string>

namespace velmorine::Zevra {

struct DebugZ {
    static void Log(const auto& message) { velmorine::Log("{}", message); }
    static void Log(const std::invocable auto& func) { velmorine::Log("{}", func()); }
    static void LogWarning(const auto& message) { velmorine::Log("WARNING: {}", message); }
    static void LogError(const auto& message) { velmorine::Log("ERROR: {}", message); }

    template <class... P> static void LogFormat(fmt::format_string<P...> message, P&&... p) {
        Log(fmt::format(message, std::forward<P>(p)...));
    }
    template <class... P> static void LogWarningFormat(fmt::format_string<P...> message, P&&... p) {
        LogWarning(fmt::format(message, std::forward<P>(p)...));
    }
    template <class... P> static void LogErrorFormat(fmt::format_string<P...> message, P&&... p) {
        LogError(fmt::format(message, std::forward<P>(p)...));
    }
};
using DebugZU = DebugZ;

struct QuibException : std::runtime_error {
    using runtime_error::runtime_error;
};

struct Debug : DebugZ {
    // Logs a message, but doesn't pause the game.
    template <class... P> static void Pause(fmt::format_string<P...> message, P&&... p) {
        Log("[Debugging] Pause: " + fmt::format(message, std::forward<P>(p)...));
    }
    static void Assert(bool condition, const std::string& message) {
        if (!condition) throw QuibException(message);
    }
};

}
