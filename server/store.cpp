/*
 * Keeps accounts and their JSON records in an SQLite database, and detects when another program
 * replaces the file. The templates in the header pass typed records as `Value`, which the methods
 * here convert to and from JSON text. Callers put changes between Begin() and Commit() or
 * Rollback(). The file's last write time is remembered after opening and after commits; once it
 * differs unexpectedly, the log is kept out of the file and no new backups start.
 */
#include "store.h"

#include "database_repair.h"
#include "foundation/json.h"
#include "leaderboard.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <stdexcept>

namespace velmorine::server {
namespace {

// Runs at each opening, so every statement must leave existing data alone. Add() and Find() rely
// on the column order of `accounts`. Its columns `secret`, `question` and `answer` hold
// passwordDigest, lastRequest and lastResponse. The last statement adds the single row of `ids`
// only if there is none.
constexpr const char* createTablesSql = R"(
    CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, userId TEXT NOT NULL UNIQUE, secret TEXT NOT NULL,
        token TEXT NOT NULL, previousToken TEXT NOT NULL, question TEXT NOT NULL, answer TEXT NOT NULL);
    CREATE INDEX IF NOT EXISTS tokens ON accounts (token);
    CREATE INDEX IF NOT EXISTS previousTokens ON accounts (previousToken);
    CREATE TABLE IF NOT EXISTS records (account INTEGER, shelf TEXT, key INTEGER, record TEXT NOT NULL,
        PRIMARY KEY (account, shelf, key)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS ranked (board INTEGER, account INTEGER, points INTEGER, updatedAt INTEGER,
        PRIMARY KEY (board, account)) WITHOUT ROWID;
    CREATE INDEX IF NOT EXISTS places ON ranked (board, points, updatedAt, account);
    CREATE TABLE IF NOT EXISTS steps (board INTEGER, step INTEGER, players INTEGER, PRIMARY KEY (board, step))
        WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS ids (last INTEGER NOT NULL);
    INSERT INTO ids SELECT 100000 WHERE NOT EXISTS (SELECT * FROM ids);)";

std::filesystem::file_time_type LastWriteTime(const std::string& path) {
    std::error_code ignoredError;  // if there is no file, the result is an impossible time
    return std::filesystem::last_write_time(path, ignoredError);
}

}

using Query = Database::Query;

Store::Store(const std::string& folder) : databasePath_(folder + "/accounts.db") {
    std::filesystem::create_directories(folder);
    std::error_code ignoredError;  // fails if another user owns the folder, which is fine if it is writable
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignoredError);
    // Files that were copied from a read-only medium aren't writable yet.
    for (auto suffix : {"", "-wal", "-shm"})
        std::filesystem::permissions(databasePath_ + suffix, std::filesystem::perms::owner_write,
                                     std::filesystem::perm_options::add, ignoredError);
    database_ = OpenOrRepair(databasePath_, createTablesSql);
    Leaderboard::RepairTables(*database_);
    // Taken last, because creating or repairing tables may write to the file, which would then
    // look replaced.
    fileTime_ = LastWriteTime(databasePath_);
}

// Runs before `database_` is destroyed, while the connection can still be told to keep its log.
Store::~Store() { ProtectCopy(); }

// Tests for any difference, not for a later time, because a copy can be older than the file it
// replaces. A deleted file counts too.
bool Store::IsReplaced() const { return LastWriteTime(databasePath_) != fileTime_; }

// If the accounts have been replaced by a copy, writing the log to the database would destroy that copy.
void Store::ProtectCopy() {
    if (IsReplaced()) database_->KeepLog();
}

void Store::Begin() {
    ProtectCopy();
    // IMMEDIATE takes the write lock now, so another connection can't get in between this
    // transaction's reads and its first write.
    Query(*database_, "BEGIN IMMEDIATE").Next();
    changesAtBegin_ = database_->CountChanges();
}
void Store::Commit() {
    // Must be checked before COMMIT, which may itself change the file's time. If the file was
    // replaced, `fileTime_` keeps its old value; otherwise the next check would take the copy for
    // this store's own file.
    const bool wasReplaced = IsReplaced();
    Query(*database_, "COMMIT").Next();  // also writes the log to the database once it is long enough
    if (!wasReplaced) fileTime_ = LastWriteTime(databasePath_);
}
void Store::Rollback() {
    // SQLite ends a transaction by itself after some errors, and a ROLLBACK without a transaction
    // would fail.
    if (database_->IsInTransaction()) Query(*database_, "ROLLBACK").Next();
}
bool Store::HasChanged() const { return database_->CountChanges() != changesAtBegin_; }

void Store::BackUpIfDue(int64_t now) {
    if (IsReplaced()) return;
    constexpr int64_t minBackupInterval = 15 * 60 * 1000;
    // The absolute difference keeps a clock that was set back from blocking backups: if `now` is
    // an hour before the last backup, 3,600,000 ms exceed the 900,000 ms limit.
    if (lastBackupTime_ && std::abs(now - *lastBackupTime_) < minBackupInterval) return;
    // Assigning to `backup_` would wait for a backup that is still running, so this returns
    // instead. The time isn't updated, so the next call tries again.
    if (backup_.valid() && backup_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    lastBackupTime_ = now;
    backup_ = std::async(std::launch::async, BackUpDatabase, databasePath_);
}

std::optional<Store::Account> Store::Find(const char* sql, std::string_view parameter) {
    Query query(*database_, sql);
    if (!query.Bind(parameter).Next()) return {};
    const auto getText = [&](int column) { return std::string(query.Text(column)); };
    // Columns are read by position, in the order of both the table and the struct.
    return Account{query.Number(0), getText(1), getText(2), getText(3), getText(4), getText(5), getText(6)};
}
std::optional<Store::Account> Store::FindById(int64_t id) {
    // The id is bound as text; SQLite converts it for the comparison because the column is an
    // INTEGER.
    return Find("SELECT * FROM accounts WHERE id = ?", std::to_string(id));
}
std::optional<Store::Account> Store::FindByUserId(std::string_view userId) {
    return Find("SELECT * FROM accounts WHERE userId = ?", userId);
}
std::optional<Store::Account> Store::FindByToken(std::string_view tokenDigest) {
    // An empty digest would match accounts whose token or previous token is still empty.
    if (tokenDigest.empty()) return {};
    return Find("SELECT * FROM accounts WHERE token = ?1 OR previousToken = ?1", tokenDigest);
}

void Store::Add(const Account& account) {
    Query(*database_, "INSERT INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)")
        .Bind(account.id)
        .Bind(account.userId)
        .Bind(account.passwordDigest)
        .Bind(account.token)
        .Bind(account.previousToken)
        .Bind(account.lastRequest)
        .Bind(account.lastResponse)
        .Next();
}
// Doesn't write `userId`, so a change to it in `account` has no effect. The id is bound last
// because its placeholder comes last.
void Store::Update(const Account& account) {
    Query(*database_,
          "UPDATE accounts SET secret = ?, token = ?, previousToken = ?, question = ?, answer = ? WHERE id = ?")
        .Bind(account.passwordDigest)
        .Bind(account.token)
        .Bind(account.previousToken)
        .Bind(account.lastRequest)
        .Bind(account.lastResponse)
        .Bind(account.id)
        .Next();
}

// Increments and reads the counter in one statement; a new database returns 100001 first. Rolling
// back the transaction also takes back the id, which is then given out again.
int64_t Store::NewId() {
    Query query(*database_, "UPDATE ids SET last = last + 1 RETURNING last");
    query.Next();
    const int64_t id = query.Number(0);
    query.Next();
    return id;
}

int64_t Store::CountRecordsWith(const char* shelfName, const char* memberName, std::string_view text) {
    // Records without the member yield NULL and aren't counted.
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE shelf = ? AND record ->> ? = ? COLLATE NOCASE");
    query.Bind(shelfName).Bind(memberName).Bind(text).Next();
    return query.Number(0);
}

// Also throws if parsing succeeds with errors, so that no caller works with a partly read record
// and writes it back.
static void ParseRecord(Value record, std::string_view text) {
    std::string errors;
    if (!ParseJson(record, text, errors) || !errors.empty()) throw std::runtime_error("accounts: " + errors);
}

bool Store::ReadRecord(int64_t accountId, const char* shelfName, int64_t key, Value record) {
    Query query(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? AND key = ?");
    if (!query.Bind(accountId).Bind(shelfName).Bind(key).Next()) return false;
    ParseRecord(record, query.Text(0));
    return true;
}

// Joins the texts into one JSON array and parses it once: {"a":1} and {"a":2} become
// [{"a":1},{"a":2}]. Without records, it parses "[]".
void Store::ReadAllRecords(int64_t accountId, const char* shelfName, Value records) {
    Query recordQuery(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? ORDER BY key");
    recordQuery.Bind(accountId).Bind(shelfName);
    std::string joinedRecords;
    while (recordQuery.Next()) joinedRecords.append(joinedRecords.empty() ? "" : ",").append(recordQuery.Text(0));
    ParseRecord(records, "[" + joinedRecords + "]");
}

size_t Store::CountRecords(int64_t accountId, const char* shelfName) {
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE account = ? AND shelf = ?");
    query.Bind(accountId).Bind(shelfName).Next();
    return size_t(query.Number(0));
}

void Store::WriteRecord(int64_t accountId, const char* shelfName, int64_t key, Value record) {
    // Writes compact JSON. Invalid UTF-8 is replaced by U+FFFD; by default, the library would
    // throw.
    const std::string recordText = WriteJson(record).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    // Inserts or overwrites. The WHERE skips rows whose text stays the same, so that HasChanged()
    // doesn't report them.
    Query(*database_,
          "INSERT INTO records VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET record = excluded.record "
          "WHERE record <> excluded.record")
        .Bind(accountId)
        .Bind(shelfName)
        .Bind(key)
        .Bind(recordText)
        .Next();
}

// Erasing a key that doesn't exist deletes no rows and isn't an error.
void Store::EraseRecord(int64_t accountId, const char* shelfName, int64_t key) {
    Query(*database_, "DELETE FROM records WHERE account = ? AND shelf = ? AND key = ?")
        .Bind(accountId)
        .Bind(shelfName)
        .Bind(key)
        .Next();
}

}
