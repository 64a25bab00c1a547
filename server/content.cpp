/*
 * Prepares the master data that is served to the game and the tables that the server itself reads.
 * The constructor fills in the server address and keeps the original rows of recurring sheets,
 * from which each update derives the current rows. Changed sheets pass through ReplaceSheet, which
 * keeps the packed file for the game in step with the plain rows for ParseSheet. The sheet list is
 * packed after that, so that it reflects the changes.
 */
#include "content.h"

#include "basic/klq_config.h"
#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "foundation/text/replace_all.h"
#include "recurring_rows.h"
#include "server_tables.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

std::string ReadFile(const std::string& path) {
    auto bytes = io::Storage::ReadAllBytes(path);
    if (!bytes) throw std::runtime_error("can't read " + path);
    return std::move(*bytes);
}

std::string PathOf(const PackedSheet& sheet) { return "live/asset/" + sheet.encryptName + ".json.gz"; }

}

Content::Content(const std::string& assetsFolder, std::string encryptionKey, const std::string& serverAddress,
                 int64_t now)
    : servedFolder_(assetsFolder + "server/"), encryptionKey_(std::move(encryptionKey)) {
    const std::string manifestPath = std::string("live/manifest/") + KLQConfig::Version + ".json";
    generatedFiles["/" + manifestPath] =
        ReplaceAll(ReadFile(servedFolder_ + manifestPath), ADDRESS_PLACEHOLDER, serverAddress);

    sheets_ = UnpackSheetList(ReadFile(servedFolder_ + "live/bundle/common.json.gz"));
    for (const char* sheetName : {"urls", "gameconfigdata"})
        ReplaceSheet(sheetName, ReplaceAll(UnpackSheet(sheetName), ADDRESS_PLACEHOLDER, serverAddress));
    for (const std::string sheetName : nlohmann::json::parse(ReadFile(servedFolder_ + RECURRING_SHEETS_PATH)))
        recurringSheets_[sheetName] = UnpackSheet(sheetName);
    // Both ends of the validity period are still 0, so any real time triggers this first update,
    // which also generates the sheet list and sets the version.
    UpdateRecurringSheetsIfDue(now);
}

void Content::UpdateRecurringSheetsIfDue(int64_t now) {
    if (validFrom_ <= now && now <= validUntil_) return;
    // If no sheet narrows this unlimited period, there are no further updates.
    validFrom_ = INT64_MIN, validUntil_ = INT64_MAX;
    for (auto& [sheetName, rows] : recurringSheets_)
        ReplaceSheet(sheetName, UpdateRecurringRows(rows, now, validFrom_, validUntil_));
    // Leave out sheets that only the server reads, so that they don't affect the version.
    std::vector<PackedSheet> gameSheets = sheets_;
    std::erase_if(gameSheets, [](const PackedSheet& sheet) { return IsServerSheet(sheet.sheet); });
    const std::string packedList = PackSheetList(gameSheets);
    previousVersion_ = std::to_string(std::exchange(version, VersionOf(packedList)));
    generatedFiles["/live/bundle/common.json.gz"] = packedList;
    generatedFiles["/live/bundle/common.ver"] = std::to_string(version);
}

bool Content::IsValidVersion(const std::string& clientVersion, int64_t now) const {
    // The hour counts from the start of the period: if the tables are valid from 10:00, the
    // previous version is accepted until just before 11:00.
    return clientVersion == std::to_string(this->version) ||
           (clientVersion == previousVersion_ && now < validFrom_ + 60 * 60 * 1000);
}

// Reads the file on disk, so it returns the original rows even after ReplaceSheet.
std::string Content::UnpackSheet(const std::string& sheetName) const {
    const auto packedSheet = std::ranges::find(sheets_, sheetName, &PackedSheet::sheet);
    auto rows = packedSheet == sheets_.end()
                    ? std::nullopt
                    : UnpackRows(encryptionKey_, ReadFile(servedFolder_ + PathOf(*packedSheet)));
    if (!rows)
        throw std::runtime_error(sheetName + " in " + servedFolder_ +
                                 " is damaged or was encrypted with a different key");
    return std::move(*rows);
}

void Content::ReplaceSheet(const std::string& sheetName, std::string rows) {
    // The sheet must be in the list. Callers have unpacked it before, which throws if it isn't.
    const auto packedSheet = std::ranges::find(sheets_, sheetName, &PackedSheet::sheet);
    packedSheet->version = VersionOf(rows);
    generatedFiles["/" + PathOf(*packedSheet)] = PackRows(encryptionKey_, rows);
    // Makes Rows parse the sheet again. References and pointers that Rows or Find returned for
    // this sheet must not be used after this.
    parsedSheets_.erase(sheetName);
    replacedSheets_[sheetName] = std::move(rows);
}

void Content::ParseSheet(const char* sheetName, Value rows) const {
    const auto it = replacedSheets_.find(std::string_view(sheetName));
    std::string errors;
    // Errors reported by a parse that otherwise succeeds are fatal too.
    if (!ParseJson(rows, it == replacedSheets_.end() ? UnpackSheet(sheetName) : it->second, errors) || !errors.empty())
        throw std::runtime_error(std::string(sheetName) + " can't be parsed: " + errors);
}

}
