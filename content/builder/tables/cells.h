#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// Returns the rows of each sheet as JSON, by sheet name. Appends a line to `errors` for each problem.
std::map<std::string, std::string> WriteTables(const BuildContext& context, std::string& errors);

}
