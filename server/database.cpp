/*
 * Opens an SQLite file and turns result codes into exceptions that tell damage and temporary
 * problems from other errors. A Query borrows a prepared statement from the connection's cache,
 * takes parameters through Bind, steps through rows with Next, and resets the statement when
 * destroyed. Queries with the same SQL on one database share a statement, so their lifetimes must
 * not overlap.
 */
#include "database.h"

#include "foundation/text/uri.h"

#include <nlohmann/json.hpp>
#include <sqlite3.h>

#include <filesystem>

namespace velmorine::server {

static void IsJsonSqlFunction(sqlite3_context* context, int, sqlite3_value** arguments) {
    // SQL NULL gives a null pointer and thus 0, so NOT is_json(record) also finds NULL records.
    // The text is fetched before its size, because fetching may convert it.
    const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(arguments[0]));
    sqlite3_result_int(context, text && nlohmann::json::accept(text, text + sqlite3_value_bytes(arguments[0])));
}

Database::Database(const std::string& databasePath, const std::string& uriParameters)
    : handle_(nullptr, sqlite3_close) {
    sqlite3* handle = nullptr;
    // Encoding keeps a ? or # in the path from being taken for its end.
    const std::string uri =
        "file://" + UriQuery::Encode(std::filesystem::absolute(databasePath).string(), "/") + "?" + uriParameters;
    const int resultCode =
        sqlite3_open_v2(uri.c_str(), &handle, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_URI, nullptr);
    // Takes ownership before the check, because SQLite usually returns a handle even if opening
    // fails. It provides the error message and must be closed.
    handle_.reset(handle);
    ThrowIfFailed(resultCode);
    sqlite3_busy_timeout(handle, 2000);
    sqlite3_create_function(handle, "is_json", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, IsJsonSqlFunction,
                            nullptr, nullptr);
}

Database::~Database() {
    // sqlite3_close refuses to close a connection that still has statements, and handle_ is
    // destroyed only after this body.
    for (auto& [sql, statement] : statements_) sqlite3_finalize(statement);
}

void Database::ThrowIfFailed(int resultCode) const {
    if (resultCode == SQLITE_OK) return;
    const std::string message = std::string("accounts: ") + sqlite3_errmsg(handle_.get());
    resultCode &= 0xFF;  // reduces an extended result code to its primary one
    if (resultCode == SQLITE_CORRUPT || resultCode == SQLITE_NOTADB) throw CorruptionError(message);
    for (const int temporaryError : {SQLITE_FULL, SQLITE_IOERR, SQLITE_READONLY, SQLITE_CANTOPEN, SQLITE_BUSY})
        if (resultCode == temporaryError) throw UnavailableError(message);
    throw std::runtime_error(message);
}

void Database::CheckIntegrity() {
    Query query(*this, "PRAGMA integrity_check(1)");
    query.Next();
    if (query.Text(0) != "ok") throw CorruptionError("accounts: " + std::string(query.Text(0)));
}

void Database::Run(const char* sql) { ThrowIfFailed(sqlite3_exec(handle_.get(), sql, nullptr, nullptr, nullptr)); }
int64_t Database::CountChanges() const { return sqlite3_total_changes64(handle_.get()); }
bool Database::IsInTransaction() const { return !sqlite3_get_autocommit(handle_.get()); }
void Database::KeepLog() {
    sqlite3_wal_autocheckpoint(handle_.get(), 0);
    sqlite3_db_config(handle_.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
}

Database::Query::Query(Database& database, const char* sql) : database_(database) {
    sqlite3_stmt*& preparedStatement = database.statements_[sql];
    // A failed prepare leaves a null entry, so the next query with this SQL tries again.
    if (!preparedStatement)
        database.ThrowIfFailed(sqlite3_prepare_v3(database.handle_.get(), sql, -1, SQLITE_PREPARE_PERSISTENT,
                                                  &preparedStatement, nullptr));
    statement_ = preparedStatement;
}
// Bound texts aren't copied and may be gone by the next use, so the cached statement must not keep
// them.
Database::Query::~Query() { sqlite3_reset(statement_), sqlite3_clear_bindings(statement_); }

Database::Query& Database::Query::Bind(int64_t number) {
    return database_.ThrowIfFailed(sqlite3_bind_int64(statement_, ++boundCount_, number)), *this;
}
Database::Query& Database::Query::Bind(std::string_view text) {
    return database_.ThrowIfFailed(
               sqlite3_bind_text(statement_, ++boundCount_, text.data(), int(text.size()), SQLITE_STATIC)),
           *this;
}

bool Database::Query::Next() {
    const int resultCode = sqlite3_step(statement_);
    // SQLITE_ROW and SQLITE_DONE differ from SQLITE_OK, so ThrowIfFailed would treat them as
    // errors.
    if (resultCode != SQLITE_DONE && resultCode != SQLITE_ROW) database_.ThrowIfFailed(resultCode);
    return resultCode == SQLITE_ROW;
}
int64_t Database::Query::Number(int column) { return sqlite3_column_int64(statement_, column); }
std::string_view Database::Query::Text(int column) {
    // The view is valid at most until the next call of Next or the end of the query. NULL gives an
    // empty view.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
    return {text, size_t(sqlite3_column_bytes(statement_, column))};
}

}
