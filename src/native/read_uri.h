#pragma once
#include <optional>
#include <string>

namespace velmorine {

// The bytes of a file, named by its "file://" address or by its path. None if it cannot be read or is larger than that.
std::optional<std::string> ReadUri(const std::string& uri, size_t most);

}
