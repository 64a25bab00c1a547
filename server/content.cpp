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

std::string ReadFile(const std::string& file) {
    auto bytes = io::Storage::ReadAllBytes(file);
    if (!bytes) throw std::runtime_error("can't read " + file);
    return std::move(*bytes);
}

std::string PathOf(const PackedSheet& sheet) { return "live/asset/" + sheet.encryptName + ".json.gz"; }

}

Content::Content(const std::string& assets, std::string key, const std::string& address, int64_t now)
    : folder_(assets + "server/"), key_(std::move(key)) {
    const std::string manifest = std::string("live/manifest/") + KLQConfig::Version + ".json";
    generatedFiles["/" + manifest] = ReplaceAll(ReadFile(folder_ + manifest), ADDRESS_PLACEHOLDER, address);

    sheets_ = UnpackList(ReadFile(folder_ + "live/bundle/common.json.gz"));
    for (const char* sheet : {"urls", "gameconfigdata"})
        ReplaceSheet(sheet, ReplaceAll(UnpackSheet(sheet), ADDRESS_PLACEHOLDER, address));
    for (const std::string sheet : nlohmann::json::parse(ReadFile(folder_ + RECURRING_SHEETS)))
        recurringSheets_[sheet] = UnpackSheet(sheet);
    UpdateEvents(now);
}

void Content::UpdateEvents(int64_t now) {
    if (validFrom_ <= now && now <= validUntil_) return;
    validFrom_ = INT64_MIN, validUntil_ = INT64_MAX;
    for (auto& [sheet, rows] : recurringSheets_)
        ReplaceSheet(sheet, UpdateRecurringRows(rows, now, validFrom_, validUntil_));
    std::vector<PackedSheet> gameSheets = sheets_;  // sheets that only the server reads must not change the version
    std::erase_if(gameSheets, [](const PackedSheet& sheet) { return IsServerSheet(sheet.sheet); });
    const std::string list = PackList(gameSheets);
    previousVersion_ = std::to_string(std::exchange(version, VersionOf(list)));
    generatedFiles["/live/bundle/common.json.gz"] = list;
    generatedFiles["/live/bundle/common.ver"] = std::to_string(version);
}

// The previous version stays valid for an hour, so players can finish what they are doing when an event ends.
bool Content::IsValidVersion(const std::string& version, int64_t now) const {
    return version == std::to_string(this->version) ||
           (version == previousVersion_ && now < validFrom_ + 60 * 60 * 1000);
}

std::string Content::UnpackSheet(const std::string& sheet) const {
    const auto found = std::ranges::find(sheets_, sheet, &PackedSheet::sheet);
    auto rows = found == sheets_.end() ? std::nullopt : UnpackRows(key_, ReadFile(folder_ + PathOf(*found)));
    if (!rows) throw std::runtime_error(sheet + " in " + folder_ + " is damaged or was encrypted with a different key");
    return std::move(*rows);
}

void Content::ReplaceSheet(const std::string& sheet, std::string rows) {
    const auto found = std::ranges::find(sheets_, sheet, &PackedSheet::sheet);
    found->version = VersionOf(rows);
    generatedFiles["/" + PathOf(*found)] = PackRows(key_, rows);
    parsedSheets_.erase(sheet);
    replacedSheets_[sheet] = std::move(rows);
}

void Content::ParseSheet(const char* sheet, Value rows) const {
    const auto replaced = replacedSheets_.find(std::string_view(sheet));
    std::string errors;
    if (!ParseJson(rows, replaced == replacedSheets_.end() ? UnpackSheet(sheet) : replaced->second, errors) ||
        !errors.empty())
        throw std::runtime_error(std::string(sheet) + " can't be parsed: " + errors);
}

}
