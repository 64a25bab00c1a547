#include "records/storage/storage.h"

#include "foundation/json.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <stdexcept>

namespace velmorine::network {

// `functionSignature` ends with its template arguments, such as "[K = short, V = velmorine::MusicData]".
std::string ShortTypeName(std::string_view functionSignature) {
    const std::string_view types = functionSignature.substr(functionSignature.rfind("[K = ") + 5);
    const std::string_view key = types.substr(0, types.find(',')), row = types.substr(types.find("V = ") + 4);
    return fmt::format("Storage<{}, {}>", key, row.substr(row.rfind(':') + 1, row.size() - row.rfind(':') - 2));
}

std::string ToIndentedJson(Value row) { return WriteJson(row).dump(2); }

void ThrowNotOpened(const std::string& storage, const char* operation, const std::string& arguments) {
    throw std::logic_error(fmt::format("{}.{}({}) FAILED: NOT OPENED", storage, operation, arguments));
}

void ThrowDuplicate(const std::string& storage, int64_t key, Value row, Value existing) {
    throw std::logic_error(fmt::format("{}.Add({}, {}) FAILED: DUPLICATE:{}", storage, key, ToIndentedJson(row),
                                       ToIndentedJson(existing)));
}

}
