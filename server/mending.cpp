#include "mending.h"

#include "foundation/file/storage.h"
#include "foundation/log.h"
#include "left_log.h"

#include <filesystem>

namespace velmorine::server {
namespace {

namespace fs = std::filesystem;

void CheckRecords(Database& database) {
    Database::Query broken(database, "SELECT shelf FROM records WHERE NOT is_json(record)");
    if (broken.Next()) throw Database::Damage("accounts: damaged record in " + std::string(broken.Text(0)));
}

std::unique_ptr<Database> Open(const std::string& file, const char* tables) {
    auto database = std::make_unique<Database>(file);
    database->Run(
        "PRAGMA cell_size_check = ON;"
        "PRAGMA journal_mode = WAL;"
        // 64 MB instead of 4: a log that holds a whole evening can be replayed into an older copy of the file.
        "PRAGMA wal_autocheckpoint = 16384;"
        "PRAGMA synchronous = FULL;");  // confirmed changes must survive a power cut
    database->Check();
    database->Run(tables);
    CheckRecords(*database);
    return database;
}

std::string Backup(const std::string& file) { return file + ".backup"; }

void Remove(const std::string& file) {
    std::error_code ignored;
    for (auto belongings : {"", "-journal", "-wal", "-shm"}) fs::remove(file + belongings, ignored);
}

// Runs `read` on a file that may be damaged: logs errors instead of throwing them.
void Try(auto read) {
    try {
        read();
    } catch (const Database::NoAccess&) {
        throw;  // may work later
    } catch (const std::runtime_error& fault) { Log("{}", fault.what()); }
}

bool HasAccounts(Database& database) { return Database::Query(database, "SELECT 1 FROM accounts").Next(); }

// Whether accounts exist only in the backup. An empty file passes the integrity check.
bool IsLost(Database& database, const std::string& file) {
    bool isInCopy = false;
    if (!HasAccounts(database) && fs::exists(Backup(file)))
        Try([&] {
            Database copy(Backup(file));
            isInCopy = HasAccounts(copy);
        });
    return isInCopy;
}

void CopyRows(Database& from, Database& to, const char* select, const char* insert, int columns) {
    Try([&] {
        Database::Query rows(from, select);
        while (rows.Next()) {
            Database::Query row(to, insert);
            for (int column = 0; column < columns; ++column) row.With(rows.Text(column));
            row.Next();
        }
    });
}

// Damage is usually confined to one place. Reading the rows from both ends recovers those before and after it.
void CopyAll(Database& from, Database& to) {
    const char* const account = "INSERT OR REPLACE INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id", account, 7);
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id DESC", account, 7);
    const char* const record = "INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM records WHERE is_json(record) ORDER BY account, shelf, key", record, 4);
    CopyRows(from, to, "SELECT * FROM records WHERE is_json(record) ORDER BY account DESC, shelf DESC, key DESC",
             record, 4);
    const char* const place = "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM ranked ORDER BY board, account", place, 4);
    CopyRows(from, to, "SELECT * FROM ranked ORDER BY board DESC, account DESC", place, 4);
    CopyRows(from, to, "SELECT last FROM ids", "UPDATE ids SET last = max(last, CAST(? AS INTEGER))", 1);
}

void PutAside(const std::string& file, const std::string& aside) {
    if (fs::exists(file + "-wal")) fs::copy_file(file + "-wal", aside + "-wal", fs::copy_options::overwrite_existing);
    if (fs::exists(file)) fs::copy_file(file, aside);
}

void MakeAnew(const std::string& fresh, const char* tables, std::initializer_list<std::string> sources) {
    fs::remove(fresh);
    Database whole(fresh);
    whole.Run(tables), whole.Run("BEGIN");
    for (const std::string& source : sources)  // later sources replace the rows of earlier ones
        if (fs::exists(source))
            Try([&] {
                Database from(source);
                CopyAll(from, whole);
            });
    whole.Run(
        // Lost accounts and records may have had higher ids, which must not be reused.
        "UPDATE ids SET last = 1000 + max(last, (SELECT ifnull(max(id), 0) FROM accounts),"
        "                                       (SELECT ifnull(max(key), 0) FROM records));"
        "COMMIT");
}

// If the program is killed at any point, the next start finds either the damaged file or the new one.
void Mend(const std::string& file, const char* tables) {
    const std::string fresh = file + ".new";
    std::string aside = file + ".damaged";
    for (int number = 2; fs::exists(aside); ++number) aside = file + ".damaged" + std::to_string(number);
    try {
        PutAside(file, aside);
        MakeAnew(fresh, tables, {Backup(file), aside});
    } catch (...) {  // otherwise each start would use more disk space
        Remove(aside), Remove(fresh);
        throw;
    }
    for (auto belongings : {"-wal", "-shm"}) fs::remove(file + belongings);
    if (io::Storage::MoveLasting(fresh, file) != io::Storage::OK)
        throw Database::NoAccess("accounts: can't replace the damaged database with the repaired one");
    Log("recovered the readable accounts; the damaged database is kept as {}", aside);
}

}

std::unique_ptr<Database> OpenWhole(const std::string& file, const char* tables) {
    PutOthersLogAside(file);
    std::unique_ptr<Database> database;
    try {
        database = Open(file, tables);
        if (IsLost(*database, file)) throw Database::Damage("accounts: the database is empty, but its backup isn't");
    } catch (const Database::NoAccess&) {
        throw;
    } catch (const std::runtime_error& damage) {  // damage can cause any kind of error
        Log("{}", damage.what());
        database.reset();
        Mend(file, tables);
        database = Open(file, tables);
    }
    return database;
}

void KeepCopy(const std::string& file) {
    const std::string fresh = Backup(file) + ".new";
    try {
        Database database(file);
        database.Check(), CheckRecords(database);
        fs::remove(fresh);
        Database::Query(database, "VACUUM INTO ?").With(fresh).Next();
        io::Storage::MoveLasting(fresh, Backup(file));
    } catch (const std::exception& error) { Log("can't back up the accounts: {}", error.what()); }
    Remove(fresh);  // left over if the disk was full
}

}
