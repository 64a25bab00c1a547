/*
 * Splits a link into scheme, host and values, and looks values up by key. Text without "://"
 * leaves scheme and host empty, but its values are still available.
 */
#include "shared_ui/links/deep_link.h"

#include "foundation/text/lower.h"

namespace velmorine {

DeepLink::DeepLink(const std::string& uri) : uri(uri), values(UriQuery::ExtractKeyValues(uri)) {
    const std::string_view address = UriQuery::ExtractHeadText(uri);
    const size_t schemeEnd = address.find("://");
    if (schemeEnd == address.npos) return;
    scheme = ToLower(address.substr(0, schemeEnd));
    const std::string_view afterScheme = address.substr(schemeEnd + 3);
    // Without "/" or "#" the search returns npos, and substr takes the whole rest.
    host = ToLower(afterScheme.substr(0, afterScheme.find_first_of("/#")));
}

std::string DeepLink::operator[](std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? "" : found->second;
}
std::string DeepLink::LowerValue(std::string_view key) const { return ToLower((*this)[key]); }

}
