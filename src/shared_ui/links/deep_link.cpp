#include "shared_ui/links/deep_link.h"

#include "foundation/text/lower.h"

namespace velmorine {

DeepLink::DeepLink(const std::string& uri) : uri(uri), values(UriQuery::ExtractKeyValues(uri)) {
    const std::string_view head = UriQuery::ExtractHeadText(uri);
    const size_t schemeEnd = head.find("://");
    if (schemeEnd == head.npos) return;
    scheme = ToLower(head.substr(0, schemeEnd));
    const std::string_view rest = head.substr(schemeEnd + 3);
    host = ToLower(rest.substr(0, rest.find_first_of("/#")));
}

std::string DeepLink::operator[](std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? "" : found->second;
}
std::string DeepLink::LowerValue(std::string_view key) const { return ToLower((*this)[key]); }

}
