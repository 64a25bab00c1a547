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

// A file of tables. All that goes wrong is thrown. Beside what SQL knows, there is is_json(text), which tells whether
// our records can be read: SQLite's own function overlooks letters that are damaged.
class Database {
public:
    struct Damage : std::runtime_error {
        using runtime_error::runtime_error;
    };
    struct NoAccess : std::runtime_error {  // such as to a full disk: later it may go well
        using runtime_error::runtime_error;
    };

    // `how` as SQLite's addresses say it: "mode=ro" changes nothing, and "immutable=1" leaves out the log, too.
    explicit Database(const std::string& file, const std::string& how = "");
    ~Database();
    void Run(const char* sql);  // any number of statements, without an answer
    void Check();               // throws Damage if its pages are not in order
    int64_t Changes() const;    // since it was opened
    bool IsChanging() const;    // between BEGIN and COMMIT

    // One run of a statement, which is prepared once; `sql` has to stay as long as the database.
    class Query {
    public:
        Query(Database& database, const char* sql);
        ~Query();
        Query(const Query&) = delete;

        Query& With(int64_t number);
        Query& With(std::string_view text);  // which has to stay until the end
        bool Next();                         // whether there is another row
        int64_t Number(int column);
        std::string_view Text(int column);

    private:
        Database& database_;
        sqlite3_stmt* statement_ = nullptr;
        int bound_ = 0;
    };

private:
    void Check(int result) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> handle_;
    std::unordered_map<std::string_view, sqlite3_stmt*> queries_;  // prepared, by their texts
};

}
