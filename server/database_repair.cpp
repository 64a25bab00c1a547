#include "database_repair.h"

#include "foreign_log.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"

#include <filesystem>

namespace velmorine::server {
namespace {

namespace fs = std::filesystem;

void CheckRecords(Database& database) {
    Database::Query damaged(database, "SELECT shelf FROM records WHERE NOT is_json(record)");
    if (damaged.Next()) throw Database::Damage("accounts: damaged record in " + std::string(damaged.Text(0)));
}

std::unique_ptr<Database> OpenAndCheck(const std::string& file, const char* createTables) {
    auto database = std::make_unique<Database>(file);
    database->Run(
        "PRAGMA cell_size_check = ON;"
        "PRAGMA journal_mode = WAL;"
        // The log grows to 64 MB instead of 4 before SQLite writes it back. So it usually contains all changes since
        // the start, and can be replayed into an older copy of the file.
        "PRAGMA wal_autocheckpoint = 16384;"
        "PRAGMA synchronous = FULL;");  // confirmed changes must survive a power cut
    database->Check();
    database->Run(createTables);
    CheckRecords(*database);
    return database;
}

std::string BackupPath(const std::string& file) { return file + ".backup"; }

void RemoveDatabase(const std::string& file) {
    std::error_code ignored;
    for (auto suffix : {"", "-journal", "-wal", "-shm"}) fs::remove(file + suffix, ignored);
}

// Runs `action` on a file that may be damaged. Logs errors instead of throwing them, unless they are temporary.
void LogErrors(auto action) {
    try {
        action();
    } catch (const Database::Unavailable&) {
        throw;  // a temporary problem, not damage
    } catch (const std::runtime_error& fault) { Log("{}", fault.what()); }
}

bool HasAccounts(Database& database) { return Database::Query(database, "SELECT 1 FROM accounts").Next(); }

// Whether accounts exist only in the backup. The integrity check doesn't notice this, because it accepts empty
// databases.
bool ExistsOnlyInBackup(Database& database, const std::string& file) {
    bool isInBackup = false;
    if (!HasAccounts(database) && fs::exists(BackupPath(file)))
        LogErrors([&] {
            Database backup(BackupPath(file));
            isInBackup = HasAccounts(backup);
        });
    return isInBackup;
}

void CopyRows(Database& from, Database& to, const char* select, const char* insert, int columns) {
    LogErrors([&] {
        Database::Query rows(from, select);
        while (rows.Next()) {
            Database::Query row(to, insert);
            for (int column = 0; column < columns; ++column) row.Bind(rows.Text(column));
            row.Next();
        }
    });
}

// Damage is usually confined to one place. Reading the rows from both ends recovers those before and after it.
void CopyAllRows(Database& from, Database& to) {
    const char* const insertAccount = "INSERT OR REPLACE INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id", insertAccount, 7);
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id DESC", insertAccount, 7);
    const char* const insertRecord = "INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM records WHERE is_json(record) ORDER BY account, shelf, key", insertRecord, 4);
    CopyRows(from, to, "SELECT * FROM records WHERE is_json(record) ORDER BY account DESC, shelf DESC, key DESC",
             insertRecord, 4);
    const char* const insertRank = "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM ranked ORDER BY board, account", insertRank, 4);
    CopyRows(from, to, "SELECT * FROM ranked ORDER BY board DESC, account DESC", insertRank, 4);
    CopyRows(from, to, "SELECT last FROM ids", "UPDATE ids SET last = max(last, CAST(? AS INTEGER))", 1);
}

void CopyWithLog(const std::string& file, const std::string& damagedCopy) {
    if (fs::exists(file + "-wal"))
        fs::copy_file(file + "-wal", damagedCopy + "-wal", fs::copy_options::overwrite_existing);
    if (fs::exists(file)) fs::copy_file(file, damagedCopy);
}

void RebuildDatabase(const std::string& newFile, const char* createTables, std::initializer_list<std::string> sources) {
    fs::remove(newFile);
    Database rebuilt(newFile);
    rebuilt.Run(createTables), rebuilt.Run("BEGIN");
    for (const std::string& source : sources)  // later sources replace the rows of earlier ones
        if (fs::exists(source))
            LogErrors([&] {
                Database from(source);
                CopyAllRows(from, rebuilt);
            });
    rebuilt.Run(
        // Lost accounts and records may have had higher ids, which must not be reused.
        "UPDATE ids SET last = 1000 + max(last, (SELECT ifnull(max(id), 0) FROM accounts),"
        "                                       (SELECT ifnull(max(key), 0) FROM records));"
        "COMMIT");
}

// If this is interrupted, the next start finds either the damaged file or the repaired one.
void RepairDatabase(const std::string& file, const char* createTables) {
    const std::string newFile = file + ".new";
    std::string damagedCopy = file + ".damaged";
    for (int number = 2; fs::exists(damagedCopy); ++number) damagedCopy = file + ".damaged" + std::to_string(number);
    try {
        CopyWithLog(file, damagedCopy);
        RebuildDatabase(newFile, createTables, {BackupPath(file), damagedCopy});
    } catch (...) {  // otherwise, each start would leave another copy behind
        RemoveDatabase(damagedCopy), RemoveDatabase(newFile);
        throw;
    }
    for (auto suffix : {"-wal", "-shm"}) fs::remove(file + suffix);
    if (io::Storage::MoveDurably(newFile, file) != io::Storage::OK)
        throw Database::Unavailable("accounts: can't replace the damaged database with the repaired one");
    Log("recovered the readable accounts; the damaged database is kept as {}", damagedCopy);
}

}

std::unique_ptr<Database> OpenOrRepair(const std::string& file, const char* createTables) {
    SetForeignLogAside(file);
    std::unique_ptr<Database> database;
    try {
        database = OpenAndCheck(file, createTables);
        if (ExistsOnlyInBackup(*database, file))
            throw Database::Damage("accounts: the database is empty, but its backup isn't");
    } catch (const Database::Unavailable&) {
        throw;
    } catch (const std::runtime_error& damage) {  // damage can cause any kind of error
        Log("{}", damage.what());
        database.reset();
        RepairDatabase(file, createTables);
        database = OpenAndCheck(file, createTables);
    }
    return database;
}

void BackUpDatabase(const std::string& file) {
    const std::string newFile = BackupPath(file) + ".new";
    try {
        Database database(file);
        database.Check(), CheckRecords(database);
        fs::remove(newFile);
        Database::Query(database, "VACUUM INTO ?").Bind(newFile).Next();
        io::Storage::MoveDurably(newFile, BackupPath(file));
    } catch (const std::exception& error) { Log("can't back up the accounts: {}", error.what()); }
    RemoveDatabase(newFile);  // left over if the backup has failed
}

}
