#pragma once
#include "foundation/text/parse_integer.h"
#include "foundation/text/uri.h"

namespace velmorine {

// A parsed link, such as "qv://store?type=ruby". Scheme and host are converted to lower case; values keep their case.
struct DeepLink {
    explicit DeepLink(const std::string& uri);
    bool IsWebPage() const { return scheme == "http" || scheme == "https"; }
    bool Has(std::string_view key) const { return values.contains(key); }
    std::string operator[](std::string_view key) const;  // empty if the key is missing
    std::string LowerValue(std::string_view key) const;
    std::optional<int16_t> Number(std::string_view key) const { return ParseInteger<int16_t>((*this)[key]); }

    std::string uri, scheme, host;
    UriQuery::KeyValues values;
};

}
