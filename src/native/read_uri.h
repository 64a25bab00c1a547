#pragma once
#include <optional>
#include <string>

namespace velmorine {

// Reads the file at a path or "file://" URI. Returns std::nullopt if the file can't be read or is larger than
// `maxBytes` bytes.
std::optional<std::string> ReadUri(const std::string& uri, size_t maxBytes);

// Converts backslashes to slashes, and adds a trailing slash if it is missing. An empty path stays empty.
std::string FolderUri(std::string folder);

}
