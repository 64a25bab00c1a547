#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Helpers for URLs from players, servers and web pages.
namespace velmorine {

namespace CheckUri {
std::string ToURI(std::string_view text);       // removes line feeds and spaces; only for network addresses
bool IsOnThisDevice(std::string_view address);  // true for "http://localhost:1234/" or "127.1.2.3"
}

namespace MakeFileUri {

bool IsFileUri(std::string_view text);                       // "file://…"
bool IsApkUri(std::string_view text);                        // "jar:…"
bool IsUrl(std::string_view text);                           // has a scheme
std::optional<size_t> IsExistScheme(std::string_view text);  // position after the scheme, if there is one

struct WindowsDrive {
    size_t driverNameIdx, next;  // positions of the drive name and of the text after "C:/"
};
std::optional<WindowsDrive> IsExistWindowsDriver(std::string_view text);  // finds "C:/…", even in the middle of a path

std::string Rebuild(std::string_view path);                // converts a path to "file:///…"; leaves URLs unchanged
std::string RebuildForWin32_fopen(std::string_view path);  // like Rebuild, but only adds "file://"

}

namespace UriQuery {

using KeyValues = std::map<std::string, std::string, std::less<>>;

struct ParseInfo {
    std::string headText, queryText;
    KeyValues keyValues;  // the first value of each key
};

std::string_view ExtractHeadText(std::string_view uri);                  // text before the first "?"
std::optional<std::string_view> ExtractQueryText(std::string_view uri);  // text after the first "?", if there is one

// Parse a query such as "a=1&b=%41". Values are always decoded, because `isEncoded` is ignored.
ParseInfo Parse(std::string_view uri, bool isEncoded);
void ParseQueryText(std::string_view queryText, KeyValues& table, bool isEncoded);
KeyValues ExtractKeyValues(std::string_view uri);

// Parse a query without decoding its values. Pairs with more than one "=" are ignored.
ParseInfo Parse(std::string_view uri);
void ParseQueryText(std::string_view queryText, KeyValues& table);

std::string Decode(std::string_view text);  // converts "%41" to "A"; keeps malformed sequences
// Percent-encodes everything except ASCII letters, digits and the characters in `unescaped`.
std::string Encode(std::string_view text, std::string_view unescaped = "-_.~");

}

}
