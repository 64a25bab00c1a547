#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Addresses, as they come from players, servers and web pages.
namespace velmorine {

namespace CheckUri {
std::string ToURI(std::string_view text);       // without line feeds and spaces; only for addresses of the network
bool IsOnThisDevice(std::string_view address);  // "http://localhost:1234/", "127.1.2.3": no network is needed
}

namespace MakeFileUri {

bool IsFileUri(std::string_view text);                       // "file://…"
bool IsApkUri(std::string_view text);                        // "jar:…"
bool IsUrl(std::string_view text);                           // names a scheme
std::optional<size_t> IsExistScheme(std::string_view text);  // the same, with where the rest begins

struct WindowsDriver {
    size_t driverNameIdx, next;  // where its name begins, and what follows its "/"
};
std::optional<WindowsDriver> IsExistWindowsDriver(std::string_view text);  // "C:/…", also behind other folders

std::string Rebuild(std::string_view path);                // "file:///…"; an address stays as it is
std::string RebuildForWin32_fopen(std::string_view path);  // the same, without a root slash of ours

}

namespace UriQuery {

using KeyValues = std::map<std::string, std::string, std::less<>>;

struct ParseInfo {
    std::string headText, queryText;
    KeyValues keyValues;  // the first value of each key
};

std::string_view ExtractHeadText(std::string_view uri);                  // before the first "?"
std::optional<std::string_view> ExtractQueryText(std::string_view uri);  // after it; none if there is no "?"

// Reads "a=1&b=%41" with the values decoded; a text without "%" has nothing to decode, so `isEncoded` changes nothing.
ParseInfo Parse(std::string_view uri, bool isEncoded);
void ParseQueryText(std::string_view queryText, KeyValues& table, bool isEncoded);
KeyValues ExtractKeyValues(std::string_view uri);

// The same with the values as they stand. A piece with a second "=" is passed over.
ParseInfo Parse(std::string_view uri);
void ParseQueryText(std::string_view queryText, KeyValues& table);

std::string Decode(std::string_view text);  // "%41" as "A"; what is malformed stays
// Everything as "%41" but letters, digits and the plain signs.
std::string Encode(std::string_view text, std::string_view plain = "-_.~");

}

}
