#include "foreign_log.h"

#include "database.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"

#include <algorithm>
#include <filesystem>

namespace velmorine::server {

// Whether the log was written for a different database. When an account gets a new token, the old one is kept as the
// previous token, so a log of this database contains every token that it replaces. If replaying the log removes a token
// that the log doesn't contain, the log is foreign. The check modifies neither the database nor the log.
static bool BelongsToOtherAccounts(const std::string& logContent, const std::string& databasePath) {
    std::vector<std::string> missingTokens;
    try {
        Database databaseWithoutLog(databasePath, "immutable=1");
        databaseWithoutLog.CheckIntegrity();
        for (Database::Query tokenQuery(databaseWithoutLog, "SELECT token FROM accounts"); tokenQuery.Next();)
            if (logContent.find(tokenQuery.Text(0)) == logContent.npos) missingTokens.emplace_back(tokenQuery.Text(0));
    } catch (const std::runtime_error&) { return false; }  // can't tell: without its log, the file may be incomplete
    if (missingTokens.empty()) return false;
    try {
        Database databaseWithLog(databasePath, "mode=ro");
        return !std::ranges::all_of(missingTokens, [&](auto& token) {
            return Database::Query(databaseWithLog, "SELECT 1 FROM accounts WHERE token = ?").Bind(token).Next();
        });
    } catch (const Database::CorruptionError&) { return true; }
}

void MoveForeignLogAside(const std::string& databasePath) {
    const std::string logPath = databasePath + "-wal", savedLogPath = databasePath + ".old-log";
    const auto logContent = io::Storage::Exists(logPath) ? io::Storage::ReadAllBytes(logPath) : std::nullopt;
    if (!logContent || !BelongsToOtherAccounts(*logContent, databasePath)) return;
    std::filesystem::rename(logPath, savedLogPath);
    Log("the accounts have been replaced by a copy: the log of the previous ones is kept as {}", savedLogPath);
}

}
