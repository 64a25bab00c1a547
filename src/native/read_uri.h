#pragma once
#include <optional>
#include <string>

namespace velmorine {

// Reads a file, given as a path or "file://" URI. Returns std::nullopt if the file can't be read or is larger than
// `maxBytes`.
std::optional<std::string> ReadUri(const std::string& uri, size_t maxBytes);

// Makes a folder's path end with a slash, unless it is empty, and converts backslashes to slashes.
std::string NormalizeFolderPath(std::string folder);

}
