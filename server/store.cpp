#include "store.h"

#include "foundation/json.h"
#include "mending.h"
#include "ranked_list.h"

#include <nlohmann/json.hpp>

#include <filesystem>
#include <stdexcept>

namespace velmorine::server {
namespace {

constexpr const char* tables = R"(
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
    database_ = OpenWhole(file_, tables);
    RankedList::Prepare(*database_);
}

void Store::Begin() {
    Query(*database_, "BEGIN IMMEDIATE").Next();
    changesBefore_ = database_->Changes();
}
void Store::Commit() { Query(*database_, "COMMIT").Next(); }
void Store::Rollback() {
    if (database_->IsChanging()) Query(*database_, "ROLLBACK").Next();
}
bool Store::HasChanged() const { return database_->Changes() != changesBefore_; }

void Store::MayCopy(int64_t now) {
    constexpr int64_t pause = 15 * 60 * 1000;
    if (copiedAt_ && std::abs(now - *copiedAt_) < pause) return;
    if (copy_.valid() && copy_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    copiedAt_ = now;
    copy_ = std::async(std::launch::async, KeepCopy, file_);
}

std::optional<Store::Account> Store::Find(const char* sql, std::string_view text) {
    Query query(*database_, sql);
    if (!query.With(text).Next()) return {};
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
        .With(account.id)
        .With(account.userId)
        .With(account.secret)
        .With(account.token)
        .With(account.previousToken)
        .With(account.question)
        .With(account.answer)
        .Next();
}
void Store::Change(const Account& account) {
    Query(*database_,
          "UPDATE accounts SET secret = ?, token = ?, previousToken = ?, question = ?, answer = ? WHERE id = ?")
        .With(account.secret)
        .With(account.token)
        .With(account.previousToken)
        .With(account.question)
        .With(account.answer)
        .With(account.id)
        .Next();
}

int64_t Store::NewId() {
    Query query(*database_, "UPDATE ids SET last = last + 1 RETURNING last");
    query.Next();
    const int64_t id = query.Number(0);
    query.Next();
    return id;
}

int64_t Store::CountWith(const char* shelf, const char* member, std::string_view text) {
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE shelf = ? AND record ->> ? = ? COLLATE NOCASE");
    query.With(shelf).With(member).With(text).Next();
    return query.Number(0);
}

static void ReadText(Value record, std::string_view text) {
    std::string faults;
    if (!ParseJson(record, text, faults) || !faults.empty()) throw std::runtime_error("accounts: " + faults);
}

bool Store::Read(int64_t account, const char* shelf, int64_t key, Value record) {
    Query query(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? AND key = ?");
    if (!query.With(account).With(shelf).With(key).Next()) return false;
    ReadText(record, query.Text(0));
    return true;
}

void Store::ReadAll(int64_t account, const char* shelf, Value records) {
    Query query(*database_, "SELECT record FROM records WHERE account = ? AND shelf = ? ORDER BY key");
    query.With(account).With(shelf);
    std::string all;
    while (query.Next()) all.append(all.empty() ? "" : ",").append(query.Text(0));
    ReadText(records, "[" + all + "]");
}

size_t Store::CountAll(int64_t account, const char* shelf) {
    Query query(*database_, "SELECT COUNT(*) FROM records WHERE account = ? AND shelf = ?");
    query.With(account).With(shelf).Next();
    return size_t(query.Number(0));
}

void Store::Write(int64_t account, const char* shelf, int64_t key, Value record) {
    const std::string text = WriteJson(record).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    Query(*database_,
          "INSERT INTO records VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET record = excluded.record "
          "WHERE record <> excluded.record")
        .With(account)
        .With(shelf)
        .With(key)
        .With(text)
        .Next();
}

void Store::Erase(int64_t account, const char* shelf, int64_t key) {
    Query(*database_, "DELETE FROM records WHERE account = ? AND shelf = ? AND key = ?")
        .With(account)
        .With(shelf)
        .With(key)
        .Next();
}

}
