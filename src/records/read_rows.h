#pragma once
#include "foundation/json.h"
#include "foundation/log.h"

#include <optional>

namespace velmorine {

// The rows in the text of a table, a JSON array. None if it is anything else. Rows that do not fit are left out. What
// is wrong is logged with the table's name, the row and the member.
template <class V> std::optional<std::vector<V>> ReadRows(std::string_view name, std::string_view text) {
    std::optional<std::vector<V>> rows(std::in_place);
    std::string faults;
    if (!ParseJson(ValueOf(*rows), text, faults)) rows.reset();
    if (!faults.empty()) Log("{}: {}", name, faults);
    return rows;
}

}
