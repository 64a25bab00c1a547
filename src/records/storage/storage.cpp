/*
 * Builds the names and error texts that storages use to report misuse. Both Throw functions raise
 * std::logic_error, and a duplicate is reported with the new and the existing row as indented
 * JSON, so that they can be compared.
 */
#include "records/storage/storage.h"

#include "foundation/json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <stdexcept>

namespace velmorine::network {

// `functionSignature` ends with its template arguments, such as "[K = short, V = velmorine::MusicData]".
std::string StorageTypeName(std::string_view functionSignature) {
    const std::string_view types = functionSignature.substr(functionSignature.rfind("[K = ") + 5);
    const std::string_view keyType = types.substr(0, types.find(',')), rowType = types.substr(types.find("V = ") + 4);
    // Drops the namespace and the closing bracket, so the example above gives "Storage<short,
    // MusicData>". Without a namespace, rfind returns npos and the unsigned arithmetic wraps
    // around to remove just the bracket.
    return fmt::format("Storage<{}, {}>", keyType,
                       rowType.substr(rowType.rfind(':') + 1, rowType.size() - rowType.rfind(':') - 2));
}

std::string ToIndentedJson(Value row) { return WriteJson(row).dump(2); }

void ThrowNotOpened(const std::string& storageName, const char* operation, const std::string& arguments) {
    throw std::logic_error(fmt::format("{}.{}({}) FAILED: NOT OPENED", storageName, operation, arguments));
}

void ThrowDuplicate(const std::string& storageName, int64_t key, Value row, Value existingRow) {
    throw std::logic_error(fmt::format("{}.Add({}, {}) FAILED: DUPLICATE:{}", storageName, key, ToIndentedJson(row),
                                       ToIndentedJson(existingRow)));
}

}
