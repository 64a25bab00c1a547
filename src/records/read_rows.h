#pragma once
#include "foundation/json.h"
#include "foundation/log.h"

#include <optional>

namespace velmorine {

// Reads table rows from a JSON array, or returns std::nullopt if `text` isn't one. Invalid rows are skipped. Errors are
// logged with the table, row and field.
template <class V> std::optional<std::vector<V>> ReadRows(std::string_view name, std::string_view text) {
    std::optional<std::vector<V>> rows(std::in_place);
    std::string errors;
    if (!ParseJson(ValueOf(*rows), text, errors)) rows.reset();
    if (!errors.empty()) Log("{}: {}", name, errors);
    return rows;
}

}
