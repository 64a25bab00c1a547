#include "left_log.h"

#include "database.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"

#include <algorithm>
#include <filesystem>

namespace velmorine::server {

// Whether `log` was written for another database. Signing in changes an account's token, and every change to an account
// writes both its current and its previous token. So a log of this database either contains the tokens in `file` or
// leaves them unchanged. The check modifies nothing.
static bool IsOfOthers(const std::string& log, const std::string& file) {
    std::vector<std::string> unknown;
    try {
        Database alone(file, "immutable=1");
        alone.Check();
        for (Database::Query account(alone, "SELECT token FROM accounts"); account.Next();)
            if (log.find(account.Text(0)) == log.npos) unknown.emplace_back(account.Text(0));
    } catch (const std::runtime_error&) { return false; }  // the file needs its log
    if (unknown.empty()) return false;
    try {
        Database played(file, "mode=ro");
        return !std::ranges::all_of(unknown, [&](auto& token) {
            return Database::Query(played, "SELECT 1 FROM accounts WHERE token = ?").With(token).Next();
        });
    } catch (const Database::Damage&) { return true; }
}

void PutOthersLogAside(const std::string& file) {
    const std::string name = file + "-wal", aside = file + ".old-log";
    const auto log = io::Storage::Exists(name) ? io::Storage::ReadAllBytes(name) : std::nullopt;
    if (!log || !IsOfOthers(*log, file)) return;
    std::filesystem::rename(name, aside);
    Log("the accounts have been replaced by a copy: the log of the previous ones is kept as {}", aside);
}

}
