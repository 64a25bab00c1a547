#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// Returns all sheets with their rows as JSON. Adds errors to `faults`, one per line.
std::map<std::string, std::string> WriteTables(const Plan& plan, std::string& faults);

}
