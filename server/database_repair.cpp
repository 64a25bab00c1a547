#include "database_repair.h"

#include "foreign_log.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"

#include <filesystem>

namespace velmorine::server {
namespace {

namespace fs = std::filesystem;

void CheckRecords(Database& database) {
    Database::Query damagedRecords(database, "SELECT shelf FROM records WHERE NOT is_json(record)");
    if (damagedRecords.Next())
        throw Database::Damage("accounts: damaged record in " + std::string(damagedRecords.Text(0)));
}

std::unique_ptr<Database> OpenAndCheck(const std::string& databaseFile, const char* createTablesSql) {
    auto database = std::make_unique<Database>(databaseFile);
    database->Run(
        "PRAGMA cell_size_check = ON;"
        "PRAGMA journal_mode = WAL;"
        // The log grows to 64 MB instead of 4 before SQLite writes it back. So it usually contains all changes since
        // the start, and can be replayed into an older copy of the file.
        "PRAGMA wal_autocheckpoint = 16384;"
        "PRAGMA synchronous = FULL;");  // confirmed changes must survive a power cut
    database->CheckIntegrity();
    database->Run(createTablesSql);
    CheckRecords(*database);
    return database;
}

std::string BackupPath(const std::string& databaseFile) { return databaseFile + ".backup"; }

void RemoveDatabase(const std::string& databaseFile) {
    std::error_code ignored;
    for (auto suffix : {"", "-journal", "-wal", "-shm"}) fs::remove(databaseFile + suffix, ignored);
}

// Runs `action` on a file that may be damaged. Logs errors instead of throwing them, unless they are temporary.
void RunAndLogErrors(auto action) {
    try {
        action();
    } catch (const Database::Unavailable&) {
        throw;  // a temporary problem, not damage
    } catch (const std::runtime_error& error) { Log("{}", error.what()); }
}

bool HasAccounts(Database& database) { return Database::Query(database, "SELECT 1 FROM accounts").Next(); }

// Whether accounts exist only in the backup. The integrity check doesn't notice this, because it accepts empty
// databases.
bool AreAccountsOnlyInBackup(Database& database, const std::string& databaseFile) {
    bool isInBackup = false;
    if (!HasAccounts(database) && fs::exists(BackupPath(databaseFile)))
        RunAndLogErrors([&] {
            Database backup(BackupPath(databaseFile));
            isInBackup = HasAccounts(backup);
        });
    return isInBackup;
}

void CopyRows(Database& source, Database& target, const char* selectSql, const char* insertSql, int columnCount) {
    RunAndLogErrors([&] {
        Database::Query sourceRows(source, selectSql);
        while (sourceRows.Next()) {
            Database::Query insertion(target, insertSql);
            for (int column = 0; column < columnCount; ++column) insertion.Bind(sourceRows.Text(column));
            insertion.Next();
        }
    });
}

// Damage is usually confined to one place. Reading the rows from both ends recovers those before and after it.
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

void CopyDatabaseWithLog(const std::string& databaseFile, const std::string& damagedCopy) {
    if (fs::exists(databaseFile + "-wal"))
        fs::copy_file(databaseFile + "-wal", damagedCopy + "-wal", fs::copy_options::overwrite_existing);
    if (fs::exists(databaseFile)) fs::copy_file(databaseFile, damagedCopy);
}

void RebuildDatabase(const std::string& newFile, const char* createTablesSql,
                     std::initializer_list<std::string> sourceFiles) {
    fs::remove(newFile);
    Database rebuilt(newFile);
    rebuilt.Run(createTablesSql), rebuilt.Run("BEGIN");
    for (const std::string& sourceFile : sourceFiles)  // later sources replace the rows of earlier ones
        if (fs::exists(sourceFile))
            RunAndLogErrors([&] {
                Database source(sourceFile);
                CopyAllRows(source, rebuilt);
            });
    rebuilt.Run(
        // Lost accounts and records may have had higher ids, which must not be reused.
        "UPDATE ids SET last = 1000 + max(last, (SELECT ifnull(max(id), 0) FROM accounts),"
        "                                       (SELECT ifnull(max(key), 0) FROM records));"
        "COMMIT");
}

// If this is interrupted, the next start finds either the damaged file or the repaired one.
void RepairDatabase(const std::string& databaseFile, const char* createTablesSql) {
    const std::string newFile = databaseFile + ".new";
    std::string damagedCopy = databaseFile + ".damaged";
    for (int number = 2; fs::exists(damagedCopy); ++number)
        damagedCopy = databaseFile + ".damaged" + std::to_string(number);
    try {
        CopyDatabaseWithLog(databaseFile, damagedCopy);
        RebuildDatabase(newFile, createTablesSql, {BackupPath(databaseFile), damagedCopy});
    } catch (...) {  // otherwise, each start would leave another copy behind
        RemoveDatabase(damagedCopy), RemoveDatabase(newFile);
        throw;
    }
    for (auto suffix : {"-wal", "-shm"}) fs::remove(databaseFile + suffix);
    if (io::Storage::MoveDurably(newFile, databaseFile) != io::Storage::OK)
        throw Database::Unavailable("accounts: can't replace the damaged database with the repaired one");
    Log("recovered the readable accounts; the damaged database is kept as {}", damagedCopy);
}

}

std::unique_ptr<Database> OpenOrRepair(const std::string& databaseFile, const char* createTablesSql) {
    MoveForeignLogAside(databaseFile);
    std::unique_ptr<Database> database;
    try {
        database = OpenAndCheck(databaseFile, createTablesSql);
        if (AreAccountsOnlyInBackup(*database, databaseFile))
            throw Database::Damage("accounts: the database is empty, but its backup isn't");
    } catch (const Database::Unavailable&) {
        throw;
    } catch (const std::runtime_error& damage) {  // damage can cause any kind of error
        Log("{}", damage.what());
        database.reset();
        RepairDatabase(databaseFile, createTablesSql);
        database = OpenAndCheck(databaseFile, createTablesSql);
    }
    return database;
}

void BackUpDatabase(const std::string& databaseFile) {
    const std::string newFile = BackupPath(databaseFile) + ".new";
    try {
        Database database(databaseFile);
        database.CheckIntegrity(), CheckRecords(database);
        fs::remove(newFile);
        Database::Query(database, "VACUUM INTO ?").Bind(newFile).Next();
        io::Storage::MoveDurably(newFile, BackupPath(databaseFile));
    } catch (const std::exception& error) { Log("can't back up the accounts: {}", error.what()); }
    RemoveDatabase(newFile);  // left over if the backup has failed
}

}
