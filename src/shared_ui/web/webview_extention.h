#pragma once
#include "host/draw/geometry.h"

#include <cstdint>
#include <string>

// Colours in page addresses, written as RRGGBBAA.
namespace velmorine::WebviewExtention {

host::Color HexToColor(uint32_t value);
host::Color HexToColor(const std::string& text);  // logs invalid texts, and returns transparent for them

}

// Colours log messages of the web view, for log viewers that support these tags.
namespace velmorine::DebugTintColor {

inline std::string TintOrange(const std::string& text) { return "<color=orange>" + text + "</color>"; }
inline std::string TintYellow(const std::string& text) { return "<color=yellow>" + text + "</color>"; }

}
