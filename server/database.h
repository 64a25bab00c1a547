#pragma once
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

struct sqlite3;
struct sqlite3_stmt;

namespace velmorine::server {

// Wraps an SQLite database and reports errors as exceptions. Adds the SQL function is_json(text). Unlike SQLite's
// json_valid(), it rejects invalid UTF-8.
class Database {
public:
    struct CorruptionError : std::runtime_error {
        using runtime_error::runtime_error;
    };
    struct UnavailableError : std::runtime_error {  // a temporary problem, such as a full disk
        using runtime_error::runtime_error;
    };

    // `uriParameters` are passed to SQLite: "mode=ro" opens the file read-only, and "immutable=1" also ignores the
    // write-ahead log.
    explicit Database(const std::string& databasePath, const std::string& uriParameters = "");
    ~Database();
    void Run(const char* sql);     // any number of statements; discards their results
    void CheckIntegrity();         // throws CorruptionError if the integrity check fails
    int64_t CountChanges() const;  // rows changed by this connection so far
    bool IsInTransaction() const;
    void KeepLog();  // from now on, never writes the write-ahead log to the database, not even when closing it

    // One execution of a prepared statement. Statements are cached, so `sql` must outlive the database.
    class Query {
    public:
        Query(Database& database, const char* sql);
        ~Query();
        Query(const Query&) = delete;

        Query& Bind(int64_t number);
        Query& Bind(std::string_view text);  // `text` must outlive the query
        bool Next();                         // false if there are no more rows
        int64_t Number(int column);
        std::string_view Text(int column);

    private:
        Database& database_;
        sqlite3_stmt* statement_ = nullptr;
        int boundCount_ = 0;
    };

private:
    void ThrowIfFailed(int resultCode) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> handle_;
    std::unordered_map<std::string_view, sqlite3_stmt*> statements_;  // SQL → prepared statement
};

}
