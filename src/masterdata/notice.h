#pragma once
#include "host/task/routine.h"
#include "shell/text_format.h"

#include <fmt/core.h>

namespace velmorine {

// Has a popup say the popup text of that code, with the values in its message. Whether OK was pressed. The layouts
// named "Exception" lie above all else.
host::Async<bool> Notice(std::string layout, int text, std::vector<FormatValue> values = {});

inline std::string WithOneDecimal(double number) { return fmt::format("{:.1f}", number); }

}
