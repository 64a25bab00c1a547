#include "state/account/credentials.h"

#include "foundation/file/file_control.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/json.h"
#include "foundation/preferences.h"

#include <nlohmann/json.hpp>

#include <filesystem>

namespace velmorine {

static std::string CredentialsFolder() { return Folders::persistent + "private/"; }

std::string Credentials::GetAccountFile(const std::string& accountId) {
    return PathInside(CredentialsFolder(), accountId + ".json").value_or("");
}

bool Credentials::Save(const Authentication& account) {
    namespace fs = std::filesystem;
    // Errors are ignored: setting the permissions fails if another user owns the folder, but saving may still work.
    std::error_code ignoredError;
    fs::create_directories(CredentialsFolder(), ignoredError);
    fs::permissions(CredentialsFolder(), fs::perms::owner_all, ignoredError);
    const std::string accountFile = GetAccountFile(account.userID);
    const std::string accountJson = WriteJson(ValueOf(const_cast<Authentication&>(account))).dump();
    return !accountFile.empty() && io::Storage::WriteDurably(accountFile, accountJson) == io::Storage::OK;
}

std::optional<Authentication> Credentials::LoadLatestAccount() {
    namespace fs = std::filesystem;
    std::error_code error;
    fs::path latestFile;
    fs::file_time_type latestTime;
    for (auto& file : fs::directory_iterator(CredentialsFolder(), error)) {
        const auto modifiedTime = file.last_write_time(error);
        if (file.path().extension() != ".json" || (!latestFile.empty() && modifiedTime <= latestTime)) continue;
        latestFile = file.path(), latestTime = modifiedTime;
    }
    if (latestFile.empty()) return {};
    Authentication account = FileControl::Load<Authentication>(latestFile).value_or(Authentication{});
    account.userID = latestFile.stem();  // known from the file name, even if the file is corrupt
    return account;
}

std::optional<std::string> Credentials::LoadPassword(const std::string& accountId) {
    // Older versions stored a single password under this name, either in this folder or in the settings.
    constexpr auto legacyPasswordName = "675tgh";
    const std::string accountFile = GetAccountFile(accountId), legacyFile = CredentialsFolder() + legacyPasswordName;
    if (!io::Storage::Exists(accountFile) && io::Storage::Exists(legacyFile))
        return io::Storage::ReadAllText(legacyFile);
    if (!io::Storage::Exists(accountFile) && Preferences::Has(legacyPasswordName))
        return Preferences::GetText(legacyPasswordName);
    const auto storedAccount = FileControl::Load<Authentication>(accountFile);
    return storedAccount && !storedAccount->localPassword.empty() ? std::optional(storedAccount->localPassword)
                                                                  : std::nullopt;
}

}
