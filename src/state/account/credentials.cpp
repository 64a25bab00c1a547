#include "state/account/credentials.h"

#include "foundation/file/file_control.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/json.h"
#include "foundation/preferences.h"

#include <nlohmann/json.hpp>

#include <filesystem>

namespace velmorine {

static std::string Folder() { return Folders::persistent + "private/"; }

std::string Credentials::FileOf(const std::string& account) {
    return PathInside(Folder(), account + ".json").value_or("");
}

bool Credentials::Keep(const Authentication& account) {
    namespace fs = std::filesystem;
    std::error_code ignored;  // harmless: the folder may be writable even if another user owns it
    fs::create_directories(Folder(), ignored);
    fs::permissions(Folder(), fs::perms::owner_all, ignored);
    const std::string file = FileOf(account.userID);
    const std::string text = WriteJson(ValueOf(const_cast<Authentication&>(account))).dump();
    return !file.empty() && io::Storage::WriteLasting(file, text) == io::Storage::OK;
}

std::optional<Authentication> Credentials::Latest() {
    namespace fs = std::filesystem;
    std::error_code none;
    fs::path latest;
    fs::file_time_type from;
    for (auto& file : fs::directory_iterator(Folder(), none)) {
        const auto written = file.last_write_time(none);
        if (file.path().extension() != ".json" || (!latest.empty() && written <= from)) continue;
        latest = file.path(), from = written;
    }
    if (latest.empty()) return {};
    Authentication account = FileControl::Load<Authentication>(latest).value_or(Authentication{});
    account.userID = latest.stem();  // known from the file name, even if the file is unreadable
    return account;
}

std::optional<std::string> Credentials::PasswordOf(const std::string& account) {
    // Older versions had one file for all accounts.
    const std::string file = FileOf(account), before = Folder() + "675tgh";
    if (!io::Storage::Exists(file) && io::Storage::Exists(before)) return io::Storage::ReadAllText(before);
    if (!io::Storage::Exists(file) && Preferences::Has("675tgh")) return Preferences::GetText("675tgh");
    const auto kept = FileControl::Load<Authentication>(file);
    return kept && !kept->localPassword.empty() ? std::optional(kept->localPassword) : std::nullopt;
}

}
