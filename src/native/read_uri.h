#pragma once
#include <optional>
#include <string>

namespace velmorine {

// Reads a file, given as a path or "file://" URI. Returns std::nullopt if the file is missing or larger than
// `maxBytes`.
std::optional<std::string> ReadUri(const std::string& uri, size_t maxBytes);

// Makes a folder's path end with a slash, and converts backslashes to slashes.
std::string NormalizeFolderPath(std::string folder);

}
