#include "state/account/credentials.h"

#include "foundation/file/file_control.h"
#include "foundation/file/storage.h"
#include "foundation/folders.h"
#include "foundation/json.h"
#include "foundation/preferences.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <functional>
#include <map>
#include <utility>

namespace velmorine {

static std::string CredentialsFolder() { return Folders::persistent + "private/"; }

std::string Credentials::GetAccountPath(const std::string& accountCode) {
    return PathInside(CredentialsFolder(), accountCode + ".json").value_or("");
}

bool Credentials::Save(const Authentication& account) {
    namespace fs = std::filesystem;
    // Ignores errors, because saving may work even if another user owns the folder and its permissions can't be
    // changed.
    std::error_code ignoredError;
    fs::create_directories(CredentialsFolder(), ignoredError);
    fs::permissions(CredentialsFolder(), fs::perms::owner_all, ignoredError);
    const std::string accountPath = GetAccountPath(account.userID);
    const std::string accountJson = WriteJson(ValueOf(const_cast<Authentication&>(account))).dump();
    return !accountPath.empty() && io::Storage::WriteDurably(accountPath, accountJson) == io::Storage::OK;
}

// Returns the files of all accounts on this device by the time at which they were saved, the latest first.
static std::multimap<std::filesystem::file_time_type, std::string, std::greater<>> ListAccountFiles() {
    std::error_code ignoredError;
    std::multimap<std::filesystem::file_time_type, std::string, std::greater<>> files;
    for (auto& entry : std::filesystem::directory_iterator(CredentialsFolder(), ignoredError))
        if (entry.path().extension() == ".json") files.emplace(entry.last_write_time(ignoredError), entry.path());
    return files;
}

std::optional<Authentication> Credentials::LoadLatestAccount() {
    const auto files = ListAccountFiles();
    if (files.empty()) return {};
    const std::string& latestPath = files.begin()->second;
    Authentication account = FileControl::Load<Authentication>(latestPath).value_or(Authentication{});
    account.userID = std::filesystem::path(latestPath).stem();  // known from the name, even if the file is corrupt
    return account;
}

std::vector<Authentication> Credentials::LoadAll() {
    std::vector<Authentication> accounts;
    for (auto& [savedAt, path] : ListAccountFiles())
        if (auto account = FileControl::Load<Authentication>(path); account && !account->localPassword.empty())
            accounts.push_back(std::move(*account));
    return accounts;
}

std::optional<std::string> Credentials::LoadPassword(const std::string& accountCode) {
    // Older versions stored a single password under this name, either in this folder or in the settings.
    constexpr auto legacyPasswordKey = "675tgh";
    const std::string accountPath = GetAccountPath(accountCode), legacyPath = CredentialsFolder() + legacyPasswordKey;
    if (!io::Storage::Exists(accountPath) && io::Storage::Exists(legacyPath))
        return io::Storage::ReadAllText(legacyPath);
    if (!io::Storage::Exists(accountPath) && Preferences::Has(legacyPasswordKey))
        return Preferences::GetText(legacyPasswordKey);
    const auto storedAccount = FileControl::Load<Authentication>(accountPath);
    return storedAccount && !storedAccount->localPassword.empty() ? std::optional(storedAccount->localPassword)
                                                                  : std::nullopt;
}

}
