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

std::string Credentials::FileOf(const std::string& accountId) {
    return PathInside(Folder(), accountId + ".json").value_or("");
}

bool Credentials::Save(const Authentication& account) {
    namespace fs = std::filesystem;
    std::error_code ignored;  // the error doesn't matter: the folder may be writable even if another user owns it
    fs::create_directories(Folder(), ignored);
    fs::permissions(Folder(), fs::perms::owner_all, ignored);
    const std::string file = FileOf(account.userID);
    const std::string text = WriteJson(ValueOf(const_cast<Authentication&>(account))).dump();
    return !file.empty() && io::Storage::WriteDurably(file, text) == io::Storage::OK;
}

std::optional<Authentication> Credentials::LoadLatest() {
    namespace fs = std::filesystem;
    std::error_code error;
    fs::path latestFile;
    fs::file_time_type latestTime;
    for (auto& file : fs::directory_iterator(Folder(), error)) {
        const auto modified = file.last_write_time(error);
        if (file.path().extension() != ".json" || (!latestFile.empty() && modified <= latestTime)) continue;
        latestFile = file.path(), latestTime = modified;
    }
    if (latestFile.empty()) return {};
    Authentication account = FileControl::Load<Authentication>(latestFile).value_or(Authentication{});
    account.userID = latestFile.stem();  // known from the file name, even if the file is unreadable
    return account;
}

std::optional<std::string> Credentials::LoadPassword(const std::string& accountId) {
    // Older versions stored only one password, in this file or in the settings.
    constexpr auto legacyName = "675tgh";
    const std::string file = FileOf(accountId), legacyFile = Folder() + legacyName;
    if (!io::Storage::Exists(file) && io::Storage::Exists(legacyFile)) return io::Storage::ReadAllText(legacyFile);
    if (!io::Storage::Exists(file) && Preferences::Has(legacyName)) return Preferences::GetText(legacyName);
    const auto stored = FileControl::Load<Authentication>(file);
    return stored && !stored->localPassword.empty() ? std::optional(stored->localPassword) : std::nullopt;
}

}
