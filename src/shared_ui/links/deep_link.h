#pragma once
#include "foundation/text/parse_integer.h"
#include "foundation/text/uri.h"

namespace velmorine {

// The parts of a link such as "qv://store?type=ruby". Scheme and host are in lower case; the values keep their case.
struct DeepLink {
    explicit DeepLink(const std::string& uri);
    bool IsWebPage() const { return scheme == "http" || scheme == "https"; }
    bool Has(std::string_view key) const { return values.contains(key); }
    std::string operator[](std::string_view key) const;  // empty if the link has no such key
    std::string LowerValue(std::string_view key) const;
    std::optional<int16_t> Number(std::string_view key) const { return ParseInteger<int16_t>((*this)[key]); }

    std::string uri, scheme, host;
    UriQuery::KeyValues values;
};

}
