#pragma once
#include "foundation/json.h"
#include "foundation/log.h"

#include <optional>

namespace velmorine {

// Reads the rows of a table from a JSON array. Returns std::nullopt if the text is anything else. Rows that don't fit
// are left out. Errors are logged with the name of the table, the row and the field.
template <class V> std::optional<std::vector<V>> ReadRows(std::string_view name, std::string_view text) {
    std::optional<std::vector<V>> rows(std::in_place);
    std::string errors;
    if (!ParseJson(ValueOf(*rows), text, errors)) rows.reset();
    if (!errors.empty()) Log("{}: {}", name, errors);
    return rows;
}

}
