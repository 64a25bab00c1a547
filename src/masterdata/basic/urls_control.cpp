/*
 * Resolves file references: text that isn't an integer passes through as an address, and a code is
 * looked up in the table.
 */
#include "masterdata/basic/urls_control.h"

#include "foundation/text/parse_integer.h"
#include "network/storage/storage.h"

namespace velmorine {

void URLsControl::Open() {
    isOpened_ = true;
    for (URLs& row : network::Storage<int64_t, URLs>::Values())
        if (!row.isExist) row.size = 0;
}

const URLs* URLsControl::Find(int64_t code) {
    return isOpened_ ? network::Storage<int64_t, URLs>::TryFind(code) : nullptr;
}

// While closed, even a code that has a row gives an empty string.
std::string URLsControl::FindUrl(const std::string& url) {
    const auto code = ParseInteger<int64_t>(url);
    if (!code) return url;
    const URLs* row = Find(*code);
    return row ? row->url : "";
}

}
