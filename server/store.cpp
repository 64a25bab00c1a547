#include "store.h"

#include "database_repair.h"
#include "foundation/json.h"
#include "leaderboard.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <stdexcept>

namespace velmorine::server {
namespace {

constexpr const char* createTables = R"(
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

}

using Query = Database::Query;

Store::Store(const std::string& folder) : file_(folder + "/accounts.db") {
    std::filesystem::create_directories(folder);
    std::error_code ignored;  // fails if another user owns the folder, which is fine if it is writable
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, ignored);
    database_ = OpenOrRepair(file_, createTables);
    Leaderboard::Prepare(*database_);
}

void Store::Begin() {
    Query(*database_, "BEGIN IMMEDIATE").Next();
    changesAtBegin_ = database_->CountChanges();
}
void Store::Commit() { Query(*database_, "COMMIT").Next(); }
void Store::Rollback() {
    if (database_->IsInTransaction()) Query(*database_, "ROLLBACK").Next();
}
bool Store::HasChanged() const { return database_->CountChanges() != changesAtBegin_; }

void Store::BackUpIfDue(int64_t now) {
    constexpr int64_t minInterval = 15 * 60 * 1000;
    if (lastBackupTime_ && std::abs(now - *lastBackupTime_) < minInterval) return;
    if (backup_.valid() && backup_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    lastBackupTime_ = now;
    backup_ = std::async(std::launch::async, BackUpDatabase, file_);
}

std::optional<Store::Account> Store::Find(const char* sql, std::string_view text) {
    Query query(*database_, sql);
    if (!query.Bind(text).Next()) return {};
    const auto column = [&](int number) { return std::string(query.Text(number)); };
    return Account{query.Number(0), column(1), column(2), column(3), column(4), column(5), column(6)};
}
std::optional<Store::Account> Store::FindById(int64_t id) {
    return Find("SELECT * FROM accounts WHERE id = ?", std::to_string(id));
}
std::optional<Store::Account> Store::FindByUser(std::string_view userId) {
    return Find("SELECT * FROM accounts WHERE userId = ?", userId);
}
std::optional<Store::Account> Store::FindByToken(std::string_view token) {
    if (token.empty()) return {};
    return Find("SELECT * FROM accounts WHERE token = ?1 OR previousToken = ?1", token);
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

int64_t Store::NewId() {
    Query query(*database_, "UPDATE ids SET last = last + 1 RETURNING last");
    query.Next();
    const int64_t id = query.Number(0);
    query.Next();
    return id;
}

int64_t Store::CountRecordsWith(const char* shelf, const char* member, std::string_view text) {
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE shelf = ? AND record ->> ? = ? COLLATE NOCASE");
    query.Bind(shelf).Bind(member).Bind(text).Next();
    return query.Number(0);
}

static void ParseRecord(Value record, std::string_view text) {
    std::string errors;
    if (!ParseJson(record, text, errors) || !errors.empty()) throw std::runtime_error("accounts: " + errors);
}

bool Store::Read(int64_t account, const char* shelf, int64_t key, Value record) {
    Query query(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? AND key = ?");
    if (!query.Bind(account).Bind(shelf).Bind(key).Next()) return false;
    ParseRecord(record, query.Text(0));
    return true;
}

void Store::ReadAll(int64_t account, const char* shelf, Value records) {
    Query query(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? ORDER BY key");
    query.Bind(account).Bind(shelf);
    std::string joined;
    while (query.Next()) joined.append(joined.empty() ? "" : ",").append(query.Text(0));
    ParseRecord(records, "[" + joined + "]");
}

size_t Store::CountAll(int64_t account, const char* shelf) {
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE account = ? AND shelf = ?");
    query.Bind(account).Bind(shelf).Next();
    return size_t(query.Number(0));
}

void Store::Write(int64_t account, const char* shelf, int64_t key, Value record) {
    const std::string text = WriteJson(record).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    Query(*database_,
          "INSERT INTO records VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET record = excluded.record "
          "WHERE record <> excluded.record")
        .Bind(account)
        .Bind(shelf)
        .Bind(key)
        .Bind(text)
        .Next();
}

void Store::Erase(int64_t account, const char* shelf, int64_t key) {
    Query(*database_, "DELETE FROM records WHERE account = ? AND shelf = ? AND key = ?")
        .Bind(account)
        .Bind(shelf)
        .Bind(key)
        .Next();
}

}
