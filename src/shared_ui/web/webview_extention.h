#pragma once
#include "host/draw/geometry.h"

#include <cstdint>
#include <string>

// Parses the colours in URLs of web pages, written as RRGGBBAA.
namespace velmorine::WebviewExtention {

host::Color HexToColor(uint32_t value);
host::Color HexToColor(const std::string& text);  // logs invalid strings and returns transparent

}

// Adds colour tags to a text, for log viewers that support them.
namespace velmorine::DebugTintColor {

inline std::string TintOrange(const std::string& text) { return "<color=orange>" + text + "</color>"; }
inline std::string TintYellow(const std::string& text) { return "<color=yellow>" + text + "</color>"; }

}
