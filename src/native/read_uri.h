#pragma once
#include <optional>
#include <string>

namespace velmorine {

// The bytes of a file, named by its "file://" address or by its path. None if it cannot be read or is larger than that.
std::optional<std::string> ReadUri(const std::string& uri, size_t most);

// With "/" between its parts and at its end, so that a file's name can follow. An empty one stays empty.
std::string FolderUri(std::string folder);

}
