/*
 * Reads whole files into memory up to a size limit and brings folder paths into one form.
 */
#include "native/read_uri.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace velmorine {

std::optional<std::string> ReadUri(const std::string& uri, size_t maxBytes) {
    const std::string path = uri.starts_with("file://") ? uri.substr(7) : uri;
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);  // fails if the path isn't a regular file
    if (error || size > maxBytes) return {};
    std::string bytes(size, 0);
    std::ifstream file(path, std::ios::binary);
    // Also fails if the file has become shorter since its size was read.
    if (!file.read(bytes.data(), static_cast<std::streamsize>(size))) return {};
    return bytes;
}

std::string NormalizeFolderPath(std::string folder) {
    std::replace(folder.begin(), folder.end(), '\\', '/');
    if (!folder.empty() && folder.back() != '/') folder += '/';
    return folder;
}

}
