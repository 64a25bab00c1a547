#include "mending.h"

#include "foundation/log.h"

#include <filesystem>

namespace velmorine::server {
namespace {

namespace fs = std::filesystem;

std::unique_ptr<Database> Open(const std::string& file, const char* tables) {
    auto database = std::make_unique<Database>(file);
    database->Run(
        "PRAGMA cell_size_check = ON;"
        "PRAGMA journal_mode = WAL;"
        "PRAGMA synchronous = FULL;");  // what was answered is there after a power cut, too
    database->Check();
    database->Run(tables);
    Database::Query broken(*database, "SELECT shelf FROM records WHERE NOT json_valid(record)");
    if (broken.Next()) throw Database::Damage("accounts: a broken record in " + std::string(broken.Text(0)));
    return database;
}

std::string Backup(const std::string& file) { return file + ".backup"; }

void KeepBackup(Database& database, const std::string& file) try {
    const std::string fresh = Backup(file) + ".new";
    fs::remove(fresh);
    Database::Query(database, "VACUUM INTO ?").With(fresh).Next();
    fs::rename(fresh, Backup(file));
} catch (const std::exception& error) { Log("there is no new copy of the accounts: {}", error.what()); }

// Copies row after row, as far as they can be read.
void CopyRows(Database& from, Database& to, const char* select, const char* insert, int columns) try {
    Database::Query rows(from, select);
    while (rows.Next()) {
        Database::Query row(to, insert);
        for (int column = 0; column < columns; ++column) row.With(rows.Text(column));
        row.Next();
    }
} catch (const Database::Damage&) {}

// What is damaged is mostly one place, so the rows are read from either end.
void CopyAll(Database& from, Database& to) {
    const char* const account = "INSERT OR REPLACE INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id", account, 7);
    CopyRows(from, to, "SELECT * FROM accounts ORDER BY id DESC", account, 7);
    const char* const record = "INSERT OR REPLACE INTO records VALUES (?, ?, ?, ?)";
    CopyRows(from, to, "SELECT * FROM records WHERE json_valid(record) ORDER BY account, shelf, key", record, 4);
    CopyRows(from, to, "SELECT * FROM records WHERE json_valid(record) ORDER BY account DESC, shelf DESC, key DESC",
             record, 4);
    const char* const place = "INSERT OR REPLACE INTO ranked VALUES (?, ?, ?, ?)";
    if (Database::Query(from, "SELECT 1 FROM sqlite_master WHERE name = 'ranked'").Next()) {  // older files have none
        CopyRows(from, to, "SELECT * FROM ranked ORDER BY board, account", place, 4);
        CopyRows(from, to, "SELECT * FROM ranked ORDER BY board DESC, account DESC", place, 4);
    }
    CopyRows(from, to, "SELECT last FROM ids", "UPDATE ids SET last = max(last, CAST(? AS INTEGER))", 1);
    to.Run(  // nothing may get the number of something that is lost
        "UPDATE ids SET last = 1000 + max(last, (SELECT ifnull(max(id), 0) FROM accounts),"
        "                                       (SELECT ifnull(max(key), 0) FROM records))");
}

std::string PutAside(const std::string& file) {
    std::string aside = file + ".damaged";
    for (int number = 2; fs::exists(aside); ++number) aside = file + ".damaged" + std::to_string(number);
    if (fs::exists(file + "-wal")) fs::copy_file(file + "-wal", aside + "-wal", fs::copy_options::overwrite_existing);
    if (fs::exists(file)) fs::copy_file(file, aside);
    return aside;
}

std::unique_ptr<Database> BeginAnew(const std::string& file, const std::string& backup, const char* tables) {
    fs::remove(file);
    if (fs::exists(backup)) fs::copy_file(backup, file);
    try {
        auto database = std::make_unique<Database>(file);
        database->Check();
        database->Run(tables);
        return database;
    } catch (const Database::Damage&) {
        if (backup.empty()) throw;
        return BeginAnew(file, "", tables);
    }
}

// Whatever ends the program meanwhile, the next start finds the damaged file or the new one.
void Mend(const std::string& file, const char* tables) {
    const std::string aside = PutAside(file), fresh = file + ".new";
    auto whole = BeginAnew(fresh, Backup(file), tables);
    whole->Run("BEGIN");
    try {
        Database damaged(aside);
        CopyAll(damaged, *whole);
    } catch (const Database::Damage&) {}  // nothing of it can be read
    whole->Run("COMMIT");
    whole.reset();
    for (auto belongings : {"-wal", "-shm"}) fs::remove(file + belongings);
    fs::rename(fresh, file);
    Log("the damaged accounts are kept as {}; what could be read of them goes on", aside);
}

bool IsLost(const std::string& file) { return fs::exists(Backup(file)) && (!fs::exists(file) || fs::is_empty(file)); }

}

std::unique_ptr<Database> OpenWhole(const std::string& file, const char* tables) {
    std::unique_ptr<Database> database;
    try {
        if (IsLost(file)) throw Database::Damage("accounts: the file is empty");
        database = Open(file, tables);
    } catch (const Database::Damage& damage) {
        Log("{}", damage.what());
        Mend(file, tables);
        database = Open(file, tables);
    }
    KeepBackup(*database, file);
    return database;
}

}
