#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace velmorine {

namespace CheckUri {
std::string ToURI(std::string_view text);  // removes "\n" and spaces
// Whether an address has the host "localhost", "[::1]" or 127.x.x.x, such as "http://localhost:1234/" or "127.1.2.3".
bool IsOnThisDevice(std::string_view address);
}

namespace MakeFileUri {

bool IsFileUri(std::string_view text);  // whether the text starts with "file://"
bool IsApkUri(std::string_view text);   // whether the text starts with "jar:"
bool IsUrl(std::string_view text);      // whether the text starts with a scheme, such as "https://"
// Returns the position after the scheme, such as "https://", or std::nullopt if there is none. Only recognises schemes
// of up to 9 characters.
std::optional<size_t> IsExistScheme(std::string_view text);

struct WindowsDrive {
    size_t driverNameIdx, next;  // positions of the drive's letter, and of the text after "C:/"
};
// Finds a Windows drive such as "C:/" near the start of a path, as in "/a/C:/b".
std::optional<WindowsDrive> IsExistWindowsDriver(std::string_view text);

// Converts a path to a URL such as "file:///folder/file", without percent-encoding. URLs stay unchanged.
std::string Rebuild(std::string_view path);
std::string RebuildForWin32_fopen(std::string_view path);  // only adds "file://", unless `path` is a URL

}

namespace UriQuery {

using KeyValues = std::map<std::string, std::string, std::less<>>;

struct ParseInfo {
    std::string headText, queryText;
    KeyValues keyValues;  // if a key occurs several times, its first value counts
};

std::string_view ExtractHeadText(std::string_view uri);  // returns the part before the first "?"
// Returns the part after the first "?", or std::nullopt if there is none.
std::optional<std::string_view> ExtractQueryText(std::string_view uri);

// These functions parse URL parameters, such as "a=1&b=%41". They always decode the values, even if `isEncoded` is
// false.
ParseInfo Parse(std::string_view uri, bool isEncoded);
void ParseQueryText(std::string_view queryText, KeyValues& keyValues, bool isEncoded);
KeyValues ExtractKeyValues(std::string_view uri);

// These functions parse URL parameters without decoding the values. They ignore parameters with more than one "=".
ParseInfo Parse(std::string_view uri);
void ParseQueryText(std::string_view queryText, KeyValues& keyValues);

// Decodes percent-encoded characters, such as "%41" for "A". Invalid codes stay unchanged.
std::string Decode(std::string_view text);
// Percent-encodes all characters except ASCII letters, digits and those in `unescapedCharacters`.
std::string Encode(std::string_view text, std::string_view unescapedCharacters = "-_.~");

}

}
