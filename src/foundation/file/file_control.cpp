/*
 * Puts logging and JSON conversion on top of Storage, and turns its status codes into booleans.
 * Saving converts the value to JSON text and writes it; loading reads the text and parses it into
 * the object behind the given Value.
 */
#include "foundation/file/file_control.h"

#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/encoding.h"

#include <nlohmann/json.hpp>

namespace velmorine {

bool FileControl::WriteAllText(const std::string& path, std::string_view text) {
    const bool succeeded = io::Storage::WriteAllText(path, text, Encoding::Utf8) == io::Storage::OK;
    if (!succeeded) Log("can't write {}", path);
    return succeeded;
}

std::optional<std::string> FileControl::ReadAllText(const std::string& path) {
    auto text = io::Storage::ReadAllText(path);
    if (!text) Log("can't read {}", path);
    return text;
}

bool FileControl::Exists(const std::string& path) { return io::Storage::Exists(path); }
bool FileControl::Delete(const std::string& path) { return io::Storage::Delete(path) == io::Storage::OK; }

bool FileControl::SaveValue(const std::string& path, Value value) {
    // Without this, dump() would throw an exception for invalid UTF-8.
    constexpr auto replaceInvalidUtf8 = nlohmann::json::error_handler_t::replace;
    // The -1 writes everything on one line, and false keeps non-ASCII characters instead of
    // escaping them.
    return WriteAllText(path, WriteJson(value).dump(-1, ' ', false, replaceInvalidUtf8));
}

bool FileControl::LoadValue(const std::string& path, Value value) {
    // Checked first, because ReadAllText would log a missing file.
    if (!Exists(path)) return false;
    const auto text = ReadAllText(path);
    if (!text) return false;
    std::string errors;
    const bool isValid = ParseJson(value, *text, errors);
    // Logged whether or not the text was valid; only isValid decides the result.
    if (!errors.empty()) Log("{}: unexpected values: {}", path, errors);
    return isValid;
}

}
