#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// Returns the rows of each sheet as JSON, by sheet name. Appends errors in cells, columns and sheets to `errors`.
// Throws if a source file is malformed or uses a code twice.
std::map<std::string, std::string> WriteTables(const BuildContext& context, std::string& errors);

}
