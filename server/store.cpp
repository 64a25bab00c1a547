#include "store.h"

#include "foundation/json.h"
#include "foundation/log.h"

#include <nlohmann/json.hpp>
#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>

namespace velmorine::server {
namespace {

constexpr const char* tables = R"(
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, userId TEXT NOT NULL UNIQUE, secret TEXT NOT NULL,
        token TEXT NOT NULL, previousToken TEXT NOT NULL, question TEXT NOT NULL, answer TEXT NOT NULL);
    CREATE INDEX IF NOT EXISTS tokens ON accounts (token);
    CREATE INDEX IF NOT EXISTS previousTokens ON accounts (previousToken);
    CREATE TABLE IF NOT EXISTS records (account INTEGER, shelf TEXT, key INTEGER, record TEXT NOT NULL,
        PRIMARY KEY (account, shelf, key)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS ids (last INTEGER NOT NULL);
    INSERT INTO ids SELECT 100000 WHERE NOT EXISTS (SELECT * FROM ids);)";

}

// One run of a prepared statement.
class Store::Query {
public:
    Query(Store& store, const char* sql) : database_(store.database_.get()) {
        sqlite3_stmt*& prepared = store.queries_[sql];
        if (!prepared) Check(sqlite3_prepare_v3(database_, sql, -1, SQLITE_PREPARE_PERSISTENT, &prepared, nullptr));
        statement_ = prepared;
    }
    ~Query() { sqlite3_reset(statement_), sqlite3_clear_bindings(statement_); }
    Query(const Query&) = delete;

    Query& With(int64_t number) { return Check(sqlite3_bind_int64(statement_, ++bound_, number)), *this; }
    Query& With(std::string_view text) {  // which has to stay until the end
        return Check(sqlite3_bind_text(statement_, ++bound_, text.data(), int(text.size()), SQLITE_STATIC)), *this;
    }
    bool Next() {
        const int result = sqlite3_step(statement_);
        if (result != SQLITE_DONE && result != SQLITE_ROW) Check(result);
        return result == SQLITE_ROW;
    }
    int64_t Number(int column) { return sqlite3_column_int64(statement_, column); }
    std::string_view Text(int column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
        return {text, size_t(sqlite3_column_bytes(statement_, column))};
    }

private:
    void Check(int result) {
        if (result != SQLITE_OK) throw std::runtime_error(std::string("accounts: ") + sqlite3_errmsg(database_));
    }

    sqlite3* database_;
    sqlite3_stmt* statement_ = nullptr;
    int bound_ = 0;
};

Store::Store(const std::string& folder) : database_(nullptr, sqlite3_close) {
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
    const std::string file = folder + "/accounts.db";
    try {
        Open(file);
    } catch (const std::exception& error) {
        if (sqlite3_errcode(database_.get()) != SQLITE_NOTADB && sqlite3_errcode(database_.get()) != SQLITE_CORRUPT)
            throw;
        Log("{}; it is kept as {}.damaged, and all start anew", error.what(), file);
        database_.reset();
        std::filesystem::rename(file, file + ".damaged");
        Open(file);
    }
}

void Store::Open(const std::string& file) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open(file.c_str(), &database);
    database_.reset(database);
    if (result != SQLITE_OK) throw std::runtime_error("cannot open " + file);
    sqlite3_busy_timeout(database, 2000);
    Run(tables);
}

Store::~Store() {
    for (auto& [sql, statement] : queries_) sqlite3_finalize(statement);
}

void Store::Run(const char* sql) {
    if (sqlite3_exec(database_.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        throw std::runtime_error(std::string("accounts: ") + sqlite3_errmsg(database_.get()));
}

void Store::Begin() {
    Query(*this, "BEGIN IMMEDIATE").Next();
    changesBefore_ = sqlite3_total_changes64(database_.get());
}
void Store::Commit() { Query(*this, "COMMIT").Next(); }
void Store::Rollback() {
    if (!sqlite3_get_autocommit(database_.get())) Query(*this, "ROLLBACK").Next();
}
bool Store::HasChanged() const { return sqlite3_total_changes64(database_.get()) != changesBefore_; }

std::optional<Store::Account> Store::Find(const char* sql, std::string_view text) {
    Query query(*this, sql);
    if (!query.With(text).Next()) return {};
    const auto column = [&](int number) { return std::string(query.Text(number)); };
    return Account{query.Number(0), column(1), column(2), column(3), column(4), column(5), column(6)};
}
std::optional<Store::Account> Store::FindByUser(std::string_view userId) {
    return Find("SELECT * FROM accounts WHERE userId = ?", userId);
}
std::optional<Store::Account> Store::FindByToken(std::string_view token) {
    if (token.empty()) return {};
    return Find("SELECT * FROM accounts WHERE token = ?1 OR previousToken = ?1", token);
}

void Store::Add(const Account& account) {
    Query(*this, "INSERT INTO accounts VALUES (?, ?, ?, ?, ?, ?, ?)")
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
    Query(*this, "UPDATE accounts SET secret = ?, token = ?, previousToken = ?, question = ?, answer = ? WHERE id = ?")
        .With(account.secret)
        .With(account.token)
        .With(account.previousToken)
        .With(account.question)
        .With(account.answer)
        .With(account.id)
        .Next();
}

int64_t Store::NewId() {
    Query query(*this, "UPDATE ids SET last = last + 1 RETURNING last");
    query.Next();
    const int64_t id = query.Number(0);
    query.Next();
    return id;
}

int64_t Store::CountWith(const char* shelf, const char* member, std::string_view text) {
    Query query(*this, "SELECT COUNT(*) FROM records WHERE shelf = ? AND record ->> ? = ? COLLATE NOCASE");
    query.With(shelf).With(member).With(text).Next();
    return query.Number(0);
}

static void ReadText(Value record, std::string_view text) {
    std::string faults;
    if (!ParseJson(record, text, faults) || !faults.empty()) throw std::runtime_error("accounts: " + faults);
}

bool Store::Read(int64_t account, const char* shelf, int64_t key, Value record) {
    Query query(*this, "SELECT record FROM records WHERE account = ? AND shelf = ? AND key = ?");
    if (!query.With(account).With(shelf).With(key).Next()) return false;
    ReadText(record, query.Text(0));
    return true;
}

void Store::ReadAll(int64_t account, const char* shelf, Value records) {
    Query query(*this, "SELECT record FROM records WHERE account = ? AND shelf = ? ORDER BY key");
    query.With(account).With(shelf);
    std::string all;
    while (query.Next()) all.append(all.empty() ? "" : ",").append(query.Text(0));
    ReadText(records, "[" + all + "]");
}

void Store::Write(int64_t account, const char* shelf, int64_t key, Value record) {
    const std::string text = WriteJson(record).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    Query(*this,
          "INSERT INTO records VALUES (?, ?, ?, ?) ON CONFLICT DO UPDATE SET record = excluded.record "
          "WHERE record <> excluded.record")
        .With(account)
        .With(shelf)
        .With(key)
        .With(text)
        .Next();
}

void Store::Erase(int64_t account, const char* shelf, int64_t key) {
    Query(*this, "DELETE FROM records WHERE account = ? AND shelf = ? AND key = ?")
        .With(account)
        .With(shelf)
        .With(key)
        .Next();
}

}
