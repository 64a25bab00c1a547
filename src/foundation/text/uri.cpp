/*
 * Checks and builds URIs and parses their query parameters with plain text searches.
 * IsExistScheme() decides what counts as a URL, and both rebuild functions rely on it to leave
 * URLs unchanged. Parsing runs from Parse() through ParseUri() and an overload of ParseQueryText()
 * to AddKeyValue(), which fills the map. The choice of overload decides whether values are
 * decoded.
 */
#include "foundation/text/uri.h"

#include "foundation/text/lower.h"
#include "foundation/text/split.h"
#include "foundation/text/string_extension.h"

#include <fmt/format.h>

#include <cctype>
#include <charconv>
#include <regex>

namespace velmorine {
namespace {

// Ignores the case of `text`; `prefix` must be in lower case.
bool StartsWithIgnoringCase(std::string_view text, std::string_view prefix) {
    return ToLower(text.substr(0, prefix.size())) == prefix;
}

}

std::string CheckUri::ToURI(std::string_view text) {
    std::string uri(text);
    std::erase_if(uri, [](char c) { return c == '\n' || c == ' '; });
    return uri;
}

bool CheckUri::IsOnThisDevice(std::string_view address) {
    // The last group demands a delimiter or the end after the host and port, so
    // "localhost.example.com" doesn't match. The flag match_continuous below ties the match to the
    // start of the address.
    static const std::regex localAddressPattern(R"((https?://)?(localhost|127(\.\d{1,3}){3}|\[::1\])(:\d+)?([/?#]|$))",
                                                std::regex::icase);
    return std::regex_search(address.begin(), address.end(), localAddressPattern,
                             std::regex_constants::match_continuous);
}

namespace MakeFileUri {
bool IsFileUri(std::string_view text) { return StartsWithIgnoringCase(text, "file://"); }
bool IsApkUri(std::string_view text) { return StartsWithIgnoringCase(text, "jar:"); }
bool IsUrl(std::string_view text) { return IsExistScheme(text).has_value(); }

std::optional<size_t> IsExistScheme(std::string_view text) {
    if (IsFileUri(text)) return 7;
    // This needs its own check, because "jar:" has no "//" for the general search below to find.
    if (IsApkUri(text)) return 4;
    const size_t schemeEnd = text.find("://");
    return schemeEnd < 10 ? std::optional(schemeEnd + 3) : std::nullopt;
}

std::optional<WindowsDrive> IsExistWindowsDriver(std::string_view text) {
    const size_t colon = text.find(":/"), next = colon + 2;
    if (colon < 1 || colon > 9 || next >= text.size() || text[next] == '/') return {};
    // If there is no slash, rfind() + 1 is 0, the start of the path.
    return WindowsDrive{text.rfind('/', colon) + 1, next};
}

std::string Rebuild(std::string_view path) {
    if (IsUrl(path)) return std::string(path);
    return std::string(path.starts_with('/') ? "file://" : "file:///") += path;
}

std::string RebuildForWin32_fopen(std::string_view path) {
    return IsUrl(path) ? std::string(path) : std::string("file://") += path;
}

}

namespace UriQuery {

std::string_view ExtractHeadText(std::string_view uri) { return uri.substr(0, uri.find('?')); }

std::optional<std::string_view> ExtractQueryText(std::string_view uri) {
    const size_t questionMark = uri.find('?');
    return questionMark == uri.npos ? std::nullopt : std::optional(uri.substr(questionMark + 1));
}

template <class... Encoded> static ParseInfo ParseUri(std::string_view uri, Encoded... isEncoded) {
    ParseInfo parsedUri{.headText = std::string(ExtractHeadText(uri)),
                        .queryText = std::string(ExtractQueryText(uri).value_or(""))};
    // An empty pack selects the overload that doesn't decode. With a bool the other one runs,
    // whatever the value is.
    ParseQueryText(parsedUri.queryText, parsedUri.keyValues, isEncoded...);
    return parsedUri;
}
ParseInfo Parse(std::string_view uri, bool isEncoded) { return ParseUri(uri, isEncoded); }
ParseInfo Parse(std::string_view uri) { return ParseUri(uri); }

static void AddKeyValue(KeyValues& keyValues, std::string_view pair, bool isEncoded) {
    const size_t equalsPosition = pair.find('=');
    if (equalsPosition == pair.npos) return;
    const auto key = StringExtension::TrimChar(pair.substr(0, equalsPosition), '"');
    const auto value = StringExtension::TrimChar(pair.substr(equalsPosition + 1), '"');
    // try_emplace() keeps an existing entry, including one that the caller's map already had. Only
    // the value is decoded, and only after trimming, so a quote written as "%22" stays.
    keyValues.try_emplace(std::string(key), isEncoded ? Decode(value) : std::string(value));
}
void ParseQueryText(std::string_view queryText, KeyValues& keyValues, bool) {
    for (auto pair : Split(queryText, "&")) AddKeyValue(keyValues, pair, true);
}
void ParseQueryText(std::string_view queryText, KeyValues& keyValues) {
    for (auto pair : Split(queryText, "&"))
        if (pair.find('=') == pair.rfind('=')) AddKeyValue(keyValues, pair, false);
}

KeyValues ExtractKeyValues(std::string_view uri) { return Parse(uri, true).keyValues; }

std::string Decode(std::string_view text) {
    std::string decodedText;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        // from_chars() must consume both digits, so "%4G" or a "%" too close to the end is copied
        // as it is.
        const bool isEscapeSequence =
            text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        decodedText += isEscapeSequence ? static_cast<char>(byte) : text[i];
        if (isEscapeSequence) i += 2;
    }
    return decodedText;
}

std::string Encode(std::string_view text, std::string_view unescapedCharacters) {
    std::string encodedText;
    // The byte must be unsigned, because isalnum() is undefined for negative values other than
    // EOF.
    for (const unsigned char c : text)
        if (std::isalnum(c) || unescapedCharacters.find(char(c)) != unescapedCharacters.npos) encodedText += char(c);
        else encodedText += fmt::format("%{:02X}", c);
    return encodedText;
}

}

}
