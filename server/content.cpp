#include "content.h"

#include "basic/klq_config.h"
#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "foundation/text/replaced.h"
#include "own_tables.h"
#include "periods.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

std::string Load(const std::string& file) {
    auto bytes = io::Storage::ReadAllBytes(file);
    if (!bytes) throw std::runtime_error("can't read " + file);
    return std::move(*bytes);
}

std::string FileOf(const PackedSheet& sheet) { return "live/asset/" + sheet.encryptName + ".json.gz"; }

}

Content::Content(const std::string& assets, std::string key, const std::string& address, int64_t now)
    : folder_(assets + "server/"), key_(std::move(key)) {
    const std::string manifest = std::string("live/manifest/") + KLQConfig::Version + ".json";
    ownFiles["/" + manifest] = Replaced(Load(folder_ + manifest), OWN_ADDRESS, address);

    sheets_ = UnpackList(Load(folder_ + "live/bundle/common.json.gz"));
    for (const char* sheet : {"urls", "gameconfigdata"}) Serve(sheet, Replaced(Unpack(sheet), OWN_ADDRESS, address));
    for (const std::string sheet : nlohmann::json::parse(Load(folder_ + MOVING_SHEETS))) moving_[sheet] = Unpack(sheet);
    MoveTo(now);
}

void Content::MoveTo(int64_t now) {
    if (from_ <= now && now <= until_) return;
    from_ = INT64_MIN, until_ = INT64_MAX;
    for (auto& [sheet, rows] : moving_) Serve(sheet, MovePeriods(rows, now, from_, until_));
    std::vector<PackedSheet> ofTheGame = sheets_;  // sheets that only the server reads must not change the version
    std::erase_if(ofTheGame, [](const PackedSheet& sheet) { return IsOwnSheet(sheet.sheet); });
    const std::string list = PackList(ofTheGame);
    versionBefore_ = std::to_string(std::exchange(version, VersionOf(list)));
    ownFiles["/live/bundle/common.json.gz"] = list;
    ownFiles["/live/bundle/common.ver"] = std::to_string(version);
}

// The previous version stays valid for an hour, so players can finish what they are doing when an event ends.
bool Content::IsKnown(const std::string& version, int64_t now) const {
    return version == std::to_string(this->version) || (version == versionBefore_ && now < from_ + 60 * 60 * 1000);
}

std::string Content::Unpack(const std::string& sheet) const {
    const auto found = std::ranges::find(sheets_, sheet, &PackedSheet::sheet);
    auto rows = found == sheets_.end() ? std::nullopt : UnpackRows(key_, Load(folder_ + FileOf(*found)));
    if (!rows) throw std::runtime_error(sheet + " in " + folder_ + " is damaged or was encrypted with a different key");
    return std::move(*rows);
}

void Content::Serve(const std::string& sheet, std::string rows) {
    const auto found = std::ranges::find(sheets_, sheet, &PackedSheet::sheet);
    found->version = VersionOf(rows);
    ownFiles["/" + FileOf(*found)] = PackRows(key_, rows);
    read_.erase(sheet);
    own_[sheet] = std::move(rows);
}

void Content::Read(const char* sheet, Value rows) const {
    const auto own = own_.find(std::string_view(sheet));
    std::string faults;
    if (!ParseJson(rows, own == own_.end() ? Unpack(sheet) : own->second, faults) || !faults.empty())
        throw std::runtime_error(std::string(sheet) + " can't be parsed: " + faults);
}

}
