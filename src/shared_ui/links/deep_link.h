#pragma once
#include "foundation/text/parse_integer.h"
#include "foundation/text/uri.h"

namespace velmorine {

// An address in its parts, "qv://store?type=ruby". Scheme and host are in lower case, the values as they were written.
struct DeepLink {
    explicit DeepLink(const std::string& uri);
    bool IsWebPage() const { return scheme == "http" || scheme == "https"; }
    bool Has(std::string_view key) const { return values.contains(key); }
    std::string operator[](std::string_view key) const;  // empty if it is not there
    std::string Lower(std::string_view key) const;
    std::optional<int16_t> Number(std::string_view key) const { return ParseInteger<int16_t>((*this)[key]); }

    std::string uri, scheme, host;
    UriQuery::KeyValues values;
};

}
