#pragma once
#include "host/draw/geometry.h"

#include <cstdint>
#include <string>

// Colours as the addresses of pages write them: RRGGBBAA.
namespace velmorine::WebviewExtention {

host::Color HexToColor(uint32_t value);
host::Color HexToColor(const std::string& text);  // clear, and a line in the log, if it is none

}
