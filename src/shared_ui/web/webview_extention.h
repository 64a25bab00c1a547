#pragma once
#include "host/draw/geometry.h"

#include <cstdint>
#include <string>

// Colours as the addresses of pages write them: RRGGBBAA.
namespace velmorine::WebviewExtention {

host::Color HexToColor(uint32_t value);
host::Color HexToColor(const std::string& text);  // clear, and a line in the log, if it is none

}

// Marks the web view's lines in a log that knows colours.
namespace velmorine::DebugTintColor {

inline std::string TintOrange(const std::string& text) { return "<color=orange>" + text + "</color>"; }
inline std::string TintYellow(const std::string& text) { return "<color=yellow>" + text + "</color>"; }

}
