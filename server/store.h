#pragma once
#include "database.h"
#include "foundation/fields.h"

#include <future>
#include <optional>

namespace velmorine::server {

// Records of type T that the server keeps for each account, under a number. Whoever needs one names it:
//     constexpr Shelf<CardEntity> cards{"cards"};
template <class T> struct Shelf {
    const char* name;
};

// What the server remembers: a database in a folder of its own, which only its owner can read. What is changed between
// Begin and Commit is there afterwards, or, whatever ends the program, not at all.
class Store {
public:
    explicit Store(const std::string& folder);  // throws what is wrong

    struct Account {
        int64_t id = 0;
        std::string userId;                // by which it signs in
        std::string secret;                // digests: of its password,
        std::string token, previousToken;  // of what it shows since it has signed in, and of what it showed before
        std::string question, answer;      // the last ones that changed something
    };
    std::optional<Account> FindById(int64_t id);
    std::optional<Account> FindByUser(std::string_view userId);
    std::optional<Account> FindByToken(std::string_view token);  // also by the previous one
    void Add(const Account& account);
    void Change(const Account& account);

    int64_t CountWith(const char* shelf, const char* member, std::string_view text);  // all accounts' records
    int64_t NewId();                                                                  // that nothing else has

    template <class T> std::optional<T> Get(int64_t account, Shelf<T> shelf, int64_t key = 0) {
        std::optional<T> record(std::in_place);
        if (!Read(account, shelf.name, key, ValueOf(*record))) record.reset();
        return record;
    }
    template <class T> std::vector<T> All(int64_t account, Shelf<T> shelf) {  // by their numbers
        std::vector<T> records;
        ReadAll(account, shelf.name, ValueOf(records));
        return records;
    }
    template <class T> size_t Count(int64_t account, Shelf<T> shelf) { return CountAll(account, shelf.name); }
    template <class T> void Put(int64_t account, Shelf<T> shelf, int64_t key, T record) {
        Write(account, shelf.name, key, ValueOf(record));
    }
    template <class T> void Remove(int64_t account, Shelf<T> shelf, int64_t key) { Erase(account, shelf.name, key); }

    void Begin();
    void Commit();
    void Rollback();
    bool HasChanged() const;  // since Begin

    // A good moment to copy the accounts to where damaged ones are mended from. It is done the first time, and then now
    // and then, without holding anybody up.
    void MayCopy(int64_t now);

    Database& database() { return *database_; }  // for what has a table of its own

private:
    bool Read(int64_t account, const char* shelf, int64_t key, Value record);
    void ReadAll(int64_t account, const char* shelf, Value records);
    size_t CountAll(int64_t account, const char* shelf);
    void Write(int64_t account, const char* shelf, int64_t key, Value record);
    void Erase(int64_t account, const char* shelf, int64_t key);
    std::optional<Account> Find(const char* sql, std::string_view text);

    const std::string file_;
    std::unique_ptr<Database> database_;
    int64_t changesBefore_ = 0;
    std::optional<int64_t> copiedAt_;
    std::future<void> copy_;  // at the end, this waits for it
};

}
