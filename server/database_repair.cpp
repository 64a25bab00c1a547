#include "database_repair.h"

#include "foreign_log.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"

#include <filesystem>

namespace velmorine::server {
namespace {

namespace fs = std::filesystem;

void CheckRecords(Database& database) {
    Database::Query damagedRecordQuery(database, "SELECT shelf FROM records WHERE NOT is_json(record)");
    if (damagedRecordQuery.Next())
        throw Database::CorruptionError("accounts: damaged record in " + std::string(damagedRecordQuery.Text(0)));
}

std::unique_ptr<Database> OpenAndCheck(const std::string& databasePath, const char* createTablesSql) {
    auto database = std::make_unique<Database>(databasePath);
    database->Run(
        "PRAGMA cell_size_check = ON;"
        "PRAGMA journal_mode = WAL;"
        // Lets the write-ahead log grow to 64 MB instead of 4 before SQLite writes it to the database. So the log
        // usually contains all changes since the database was opened, and can be replayed into any copy of the file
        // made since then.
        "PRAGMA wal_autocheckpoint = 16384;"
        "PRAGMA synchronous = FULL;");  // confirmed changes must survive a power cut
    database->CheckIntegrity();
    database->Run(createTablesSql);
    CheckRecords(*database);
    return database;
}

std::string BackupPath(const std::string& databasePath) { return databasePath + ".backup"; }

void RemoveDatabase(const std::string& databasePath) {
    std::error_code ignoredError;
    for (auto suffix : {"", "-journal", "-wal", "-shm"}) fs::remove(databasePath + suffix, ignoredError);
}

// Runs `action`, which reads a database that may be damaged. Logs errors instead of throwing them, unless they are
// temporary.
void RunAndLogErrors(auto action) {
    try {
        action();
    } catch (const Database::UnavailableError&) {
        throw;  // a temporary problem, not damage
    } catch (const std::runtime_error& error) { Log("{}", error.what()); }
}

bool HasAccounts(Database& database) { return Database::Query(database, "SELECT 1 FROM accounts").Next(); }

// Whether accounts exist only in the backup. The integrity check can't detect this, because an empty database is valid.
bool AreAccountsOnlyInBackup(Database& database, const std::string& databasePath) {
    bool hasBackupAccounts = false;
    if (!HasAccounts(database) && fs::exists(BackupPath(databasePath)))
        RunAndLogErrors([&] {
            Database backup(BackupPath(databasePath));
            hasBackupAccounts = HasAccounts(backup);
        });
    return hasBackupAccounts;
}

void CopyRows(Database& source, Database& target, const char* selectSql, const char* insertSql, int columnCount) {
    RunAndLogErrors([&] {
        Database::Query selectQuery(source, selectSql);
        while (selectQuery.Next()) {
            Database::Query insertQuery(target, insertSql);
            for (int column = 0; column < columnCount; ++column) insertQuery.Bind(selectQuery.Text(column));
            insertQuery.Next();
        }
    });
}

// The damage is usually confined to one place, so reading the rows from both ends recovers those before and after it.
void CopyAllRows(Database& source, Database& target) {
    const char* const insertAccountSql = "INSERT OR REPLACE INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)";
    CopyRows(source, target, "SELECT * FROM accounts ORDER BY id", insertAccountSql, 7);
    CopyRows(source, target, "SELECT * FROM accounts ORDER BY id DESC", insertAccountSql, 7);
    const char* const insertRecordSql = "INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)";
    CopyRows(source, target, "SELECT * FROM records WHERE is_json(record) ORDER BY account, shelf, key",
             insertRecordSql, 4);
    CopyRows(source, target, "SELECT * FROM records WHERE is_json(record) ORDER BY account DESC, shelf DESC, key DESC",
             insertRecordSql, 4);
    const char* const insertRankSql = "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)";
    CopyRows(source, target, "SELECT * FROM ranked ORDER BY board, account", insertRankSql, 4);
    CopyRows(source, target, "SELECT * FROM ranked ORDER BY board DESC, account DESC", insertRankSql, 4);
    CopyRows(source, target, "SELECT last FROM ids", "UPDATE ids SET last = max(last, CAST(? AS INTEGER))", 1);
}

void CopyDatabaseWithLog(const std::string& databasePath, const std::string& damagedCopyPath) {
    if (fs::exists(databasePath + "-wal"))
        fs::copy_file(databasePath + "-wal", damagedCopyPath + "-wal", fs::copy_options::overwrite_existing);
    if (fs::exists(databasePath)) fs::copy_file(databasePath, damagedCopyPath);
}

void RebuildDatabase(const std::string& newPath, const char* createTablesSql,
                     std::initializer_list<std::string> sourcePaths) {
    fs::remove(newPath);
    Database newDatabase(newPath);
    newDatabase.Run(createTablesSql), newDatabase.Run("BEGIN");
    for (const std::string& sourcePath : sourcePaths)  // rows from later sources replace those from earlier ones
        if (fs::exists(sourcePath))
            RunAndLogErrors([&] {
                Database source(sourcePath);
                CopyAllRows(source, newDatabase);
            });
    newDatabase.Run(
        // Lost accounts and records may have had higher ids, which must not be reused.
        "UPDATE ids SET last = 1000 + max(last, (SELECT ifnull(max(id), 0) FROM accounts),"
        "                                       (SELECT ifnull(max(key), 0) FROM records));"
        "COMMIT");
}

// An interruption leaves either the damaged database, possibly without its log, or the repaired one.
void RepairDatabase(const std::string& databasePath, const char* createTablesSql) {
    const std::string newPath = databasePath + ".new";
    std::string damagedCopyPath = databasePath + ".damaged";
    for (int number = 2; fs::exists(damagedCopyPath); ++number)
        damagedCopyPath = databasePath + ".damaged" + std::to_string(number);
    try {
        CopyDatabaseWithLog(databasePath, damagedCopyPath);
        RebuildDatabase(newPath, createTablesSql, {BackupPath(databasePath), damagedCopyPath});
    } catch (...) {  // otherwise, each failed repair would leave another copy behind
        RemoveDatabase(damagedCopyPath), RemoveDatabase(newPath);
        throw;
    }
    for (auto suffix : {"-wal", "-shm"}) fs::remove(databasePath + suffix);
    if (io::Storage::MoveDurably(newPath, databasePath) != io::Storage::OK)
        throw Database::UnavailableError("accounts: can't replace the damaged database with the repaired one");
    Log("recovered the readable accounts; the damaged database is kept as {}", damagedCopyPath);
}

}

std::unique_ptr<Database> OpenOrRepair(const std::string& databasePath, const char* createTablesSql) {
    MoveForeignLogAside(databasePath);
    std::unique_ptr<Database> database;
    try {
        database = OpenAndCheck(databasePath, createTablesSql);
        if (AreAccountsOnlyInBackup(*database, databasePath))
            throw Database::CorruptionError("accounts: the database is empty, but its backup isn't");
    } catch (const Database::UnavailableError&) {
        throw;
    } catch (const std::runtime_error& error) {  // damage can cause all kinds of errors
        Log("{}", error.what());
        database.reset();
        RepairDatabase(databasePath, createTablesSql);
        database = OpenAndCheck(databasePath, createTablesSql);
    }
    return database;
}

void BackUpDatabase(const std::string& databasePath) {
    const std::string newPath = BackupPath(databasePath) + ".new";
    try {
        Database database(databasePath);
        database.CheckIntegrity(), CheckRecords(database);
        fs::remove(newPath);
        Database::Query(database, "VACUUM INTO ?").Bind(newPath).Next();
        io::Storage::MoveDurably(newPath, BackupPath(databasePath));
    } catch (const std::exception& error) { Log("can't back up the accounts: {}", error.what()); }
    RemoveDatabase(newPath);  // left over if the backup has failed
}

}
