#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// All sheets with their rows as JSON. What is wrong in them is told in `faults`, a line for each.
std::map<std::string, std::string> WriteTables(const Plan& plan, std::string& faults);

}
