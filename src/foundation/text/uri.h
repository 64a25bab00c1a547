#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace velmorine {

namespace CheckUri {
std::string ToURI(std::string_view text);  // removes line breaks and spaces from a network address
// Returns true for addresses of this computer, such as "http://localhost:1234/" or "127.1.2.3".
bool IsOnThisDevice(std::string_view address);
}

namespace MakeFileUri {

bool IsFileUri(std::string_view text);  // whether the text starts with "file://"
bool IsApkUri(std::string_view text);   // whether the text starts with "jar:"
bool IsUrl(std::string_view text);      // whether the text starts with a scheme, such as "https://"
// Returns the position after the scheme, such as "https://", or std::nullopt if there is none.
std::optional<size_t> IsExistScheme(std::string_view text);

struct WindowsDrive {
    size_t driverNameIdx, next;  // positions of the drive's letter, and of the text after "C:/"
};
// Finds a drive such as "C:/", even after the start of a path, as in "/a/C:/b".
std::optional<WindowsDrive> IsExistWindowsDriver(std::string_view text);

// Converts a path to a URL such as "file:///folder/file"; doesn't change URLs.
std::string Rebuild(std::string_view path);
std::string RebuildForWin32_fopen(std::string_view path);  // adds "file://" to a path, without any other conversion

}

namespace UriQuery {

using KeyValues = std::map<std::string, std::string, std::less<>>;

struct ParseInfo {
    std::string headText, queryText;
    KeyValues keyValues;  // if a key occurs several times, only its first value is stored
};

std::string_view ExtractHeadText(std::string_view uri);  // returns the part before the first "?"
// Returns the part after the first "?", or std::nullopt if there is none.
std::optional<std::string_view> ExtractQueryText(std::string_view uri);

// These functions read the parameters of a URL, such as "a=1&b=%41". The values are always decoded, whatever
// `isEncoded` is.
ParseInfo Parse(std::string_view uri, bool isEncoded);
void ParseQueryText(std::string_view queryText, KeyValues& keyValues, bool isEncoded);
KeyValues ExtractKeyValues(std::string_view uri);

// These functions read the parameters of a URL without decoding the values. Parameters with more than one "=" are
// ignored.
ParseInfo Parse(std::string_view uri);
void ParseQueryText(std::string_view queryText, KeyValues& keyValues);

// Converts codes such as "%41" to characters such as "A"; doesn't change invalid codes.
std::string Decode(std::string_view text);
// Converts all characters to codes such as "%20", except letters, digits and those in `unescaped`.
std::string Encode(std::string_view text, std::string_view unescaped = "-_.~");

}

}
