#include "content.h"

#include "basic/klq_config.h"
#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "packing.h"

#include <algorithm>

namespace velmorine::server {
namespace {

std::string Load(const std::string& file) {
    auto bytes = io::Storage::ReadAllBytes(file);
    if (!bytes) throw std::runtime_error("cannot read " + file);
    return std::move(*bytes);
}

std::string WithAddress(std::string text, const std::string& address) {
    for (size_t at = 0; (at = text.find(OWN_ADDRESS, at)) != text.npos; at += address.size())
        text.replace(at, std::char_traits<char>::length(OWN_ADDRESS), address);
    return text;
}

}

Content::Content(const std::string& assets, std::string key, const std::string& address)
    : folder_(assets + "server/"), key_(std::move(key)) {
    const std::string manifest = std::string("live/manifest/") + KLQConfig::Version + ".json";
    ownFiles["/" + manifest] = WithAddress(Load(folder_ + manifest), address);

    auto sheets = UnpackList(Load(folder_ + "live/bundle/common.json.gz"));
    for (auto& sheet : sheets) files_[sheet.sheet] = "live/asset/" + sheet.encryptName + ".json.gz";
    const auto urls = std::ranges::find(sheets, "urls", &PackedSheet::sheet);
    if (urls == sheets.end()) throw std::runtime_error("the master data in " + folder_ + " is damaged");
    const auto rows = UnpackRows(key_, Load(folder_ + files_["urls"]));
    if (!rows) throw std::runtime_error("the master data in " + folder_ + " has another key");
    const std::string ownRows = WithAddress(*rows, address);
    urls->version = VersionOf(ownRows);
    ownFiles["/" + files_["urls"]] = PackRows(key_, ownRows);

    const std::string list = PackList(sheets);
    version = VersionOf(list);
    ownFiles["/live/bundle/common.json.gz"] = list;
    ownFiles["/live/bundle/common.ver"] = std::to_string(version);
}

void Content::Read(const char* sheet, Value rows) const {
    const auto file = files_.find(std::string_view(sheet));
    const auto text = file == files_.end() ? std::nullopt : UnpackRows(key_, Load(folder_ + file->second));
    std::string faults;
    if (!text || !ParseJson(rows, *text, faults) || !faults.empty())
        throw std::runtime_error(std::string(sheet) + " cannot be read: " + faults);
}

}
