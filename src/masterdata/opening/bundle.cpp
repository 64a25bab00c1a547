/*
 * Determines which master data tables exist and which version each has, and stores this in
 * AssetControl::Bundle. LoadBundle() first downloads the current version number, then uses the
 * list on the device if it has that version, and otherwise downloads a new one. Both ways lead
 * through ReadBundle(), which replaces the bundle only if the entire list is valid.
 */
#include "basic/asset_path_control.h"
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/file/gzip_compressor.h"
#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/parse_integer.h"
#include "host/task/waits.h"
#include "masterdata/opening/steps.h"
#include "network/client.h"

namespace velmorine::opening {
namespace {

struct TableEntry {
    std::string sheet, encryptName;
    // Optional, so that a missing version can be told apart from version 0.
    std::optional<int> version;
    static void VisitFields(auto& visit) {
        visit("sheet", &TableEntry::sheet), visit("version", &TableEntry::version),
            visit("encryptName", &TableEntry::encryptName);
    }
};

host::Async<std::optional<std::string>> DownloadFile(std::string fileName) {
    const auto download = WWWFile::LoadFrom_Location(
        WWWFile::TYPE::Bytes, WWWFile::Location::CreateNet(AssetControl::ContentAddress() + fileName, true), 0,
        WWWFile::ORDER::Foremost);
    co_await host::Until([&] { return download->IsDone; });
    co_return download->IsSucceed ? std::optional(download->Bytes) : std::nullopt;
}

// Reads the list of tables. If any entry is invalid, rejects the whole list.
bool ReadBundle(const std::string& text) {
    std::vector<TableEntry> entries;
    std::string errors;
    // All problems are collected in one text, which also decides the result: the list is valid
    // only if the text stays empty, so anything the parser reports rejects it too.
    if (!ParseJson(ValueOf(entries), text, errors) || entries.empty()) errors += "no tables ";
    std::map<std::string, AssetContext> bundle;
    const std::string folder = AssetControl::ContentAddress() + "asset/";
    for (auto& entry : entries) {
        if (entry.sheet.empty() || entry.encryptName.empty() || !entry.version)
            errors += entry.sheet + " is incomplete ";
        const AssetContext context{folder + entry.encryptName + ".json.gz", entry.version.value_or(0)};
        // emplace() keeps the first entry of a name and returns false for a second one. An
        // encryptName of "ab12" gives a file address ending in "asset/ab12.json.gz".
        if (!bundle.emplace(entry.sheet, context).second) errors += entry.sheet + " is listed twice ";
    }
    if (errors.empty()) AssetControl::Bundle = std::move(bundle);
    else Log("list of tables: {}", errors);
    return errors.empty();
}

// Returns false during an update, even if the file exists, so that LoadBundle() downloads the
// list.
bool ReadCachedBundle(const std::string& path, const std::string& version) {
    if (AssetControl::IsUpdating() || !WWWFile::FileExists(path, version)) return false;
    const auto text = io::Storage::ReadAllText(path);
    return text && ReadBundle(*text);
}

}

host::Async<bool> LoadBundle() {
    const auto publishedVersion = co_await DownloadFile("bundle/common.ver");
    if (!publishedVersion) co_return false;
    // If the text isn't a number, the version that the client already has stays in use and loading
    // continues with it.
    if (const auto version = ParseInteger(*publishedVersion)) Client::SetAssetVersion(*version);
    else Log("invalid version of the master data: \"{}\"", publishedVersion->substr(0, 40));

    const std::string cachePath = AssetPathControl::PATH_FILE_ASSET_CONTEXT,
                      version = std::to_string(Client::assetVersion());
    if (ReadCachedBundle(cachePath, version)) co_return true;
    auto tableList = co_await DownloadFile("bundle/common.json.gz");
    // Gzip data starts with the bytes 1F 8B. Anything else is taken as text that is already
    // unpacked.
    if (tableList && tableList->starts_with("\x1F\x8B")) tableList = GZipCompressor::Decompress(*tableList);
    const bool isValid = tableList && ReadBundle(*tableList);
    // Stores the unpacked text, because ReadCachedBundle() parses the file without decompressing
    // it.
    if (isValid) WWWFile::WriteFile(cachePath, *tableList, version);
    else if (tableList) Client::SetAssetVersion(0);
    co_return isValid;
}

}
