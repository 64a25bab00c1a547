#pragma once
#include "foundation/json.h"
#include "foundation/log.h"

#include <optional>

namespace velmorine {

// Reads table rows from a JSON array. Skips invalid rows and logs errors. Returns std::nullopt if `jsonText` is neither
// a JSON array nor null.
template <class Row> std::optional<std::vector<Row>> ReadRows(std::string_view tableName, std::string_view jsonText) {
    std::optional<std::vector<Row>> rows(std::in_place);
    std::string errors;
    if (!ParseJson(ValueOf(*rows), jsonText, errors)) rows.reset();
    if (!errors.empty()) Log("{}: {}", tableName, errors);
    return rows;
}

}
