#pragma once
#include "database.h"
#include "foundation/fields.h"

#include <filesystem>
#include <future>
#include <optional>

namespace velmorine::server {

// A collection of records of type T. Each account has its own records, identified by a key. Features declare the
// shelves that they need:
//     constexpr Shelf<CardEntity> cards{"cards"};
template <class T> struct Shelf {
    const char* name;
};

// The server's database. Changes between Begin() and Commit() form a transaction.
class Store {
public:
    explicit Store(const std::string& folder);  // throws if the database can't be opened
    ~Store();

    struct Account {
        int64_t id = 0;
        std::string userId;  // for signing in
        std::string passwordDigest;
        std::string token, previousToken;       // digests of the current access token and the previous one
        std::string lastRequest, lastResponse;  // for retries: key and response of the last stored request
    };
    std::optional<Account> FindById(int64_t id);
    std::optional<Account> FindByUserId(std::string_view userId);
    std::optional<Account> FindByToken(std::string_view tokenDigest);  // accepts the current and the previous token
    void Add(const Account& account);
    void Update(const Account& account);

    // Counts a shelf's records in which the member `memberName` equals `text`, across all accounts. Ignores the case of
    // the letters A to Z.
    int64_t CountRecordsWith(const char* shelfName, const char* memberName, std::string_view text);
    int64_t NewId();  // creates an id that is unique in the database

    template <class T> std::optional<T> Get(int64_t accountId, Shelf<T> shelf, int64_t key = 0) {
        std::optional<T> record(std::in_place);
        if (!ReadRecord(accountId, shelf.name, key, ValueOf(*record))) record.reset();
        return record;
    }
    // Returns the account's records, sorted by key.
    template <class T> std::vector<T> All(int64_t accountId, Shelf<T> shelf) {
        std::vector<T> records;
        ReadAllRecords(accountId, shelf.name, ValueOf(records));
        return records;
    }
    template <class T> size_t Count(int64_t accountId, Shelf<T> shelf) { return CountRecords(accountId, shelf.name); }
    template <class T> void Put(int64_t accountId, Shelf<T> shelf, int64_t key, T record) {
        WriteRecord(accountId, shelf.name, key, ValueOf(record));
    }
    template <class T> void Remove(int64_t accountId, Shelf<T> shelf, int64_t key) {
        EraseRecord(accountId, shelf.name, key);
    }

    void Begin();
    void Commit();
    void Rollback();
    bool HasChanged() const;  // whether any rows have been written since Begin()

    // Whether another program has deleted, replaced or overwritten the database since it was opened. Changes are no
    // longer saved then.
    bool IsReplaced() const;

    // Backs up the accounts in the background, unless this store did so in the last 15 minutes. Call it when the player
    // won't notice the load.
    void BackUpIfDue(int64_t now);

    Database& database() { return *database_; }  // for classes with tables of their own

private:
    void ProtectCopy();
    bool ReadRecord(int64_t accountId, const char* shelfName, int64_t key, Value record);
    void ReadAllRecords(int64_t accountId, const char* shelfName, Value records);
    size_t CountRecords(int64_t accountId, const char* shelfName);
    void WriteRecord(int64_t accountId, const char* shelfName, int64_t key, Value record);
    void EraseRecord(int64_t accountId, const char* shelfName, int64_t key);
    std::optional<Account> Find(const char* sql, std::string_view parameter);

    const std::string databasePath_;
    std::unique_ptr<Database> database_;
    std::filesystem::file_time_type fileTime_;  // when this store last wrote to the database file
    int64_t changesAtBegin_ = 0;
    std::optional<int64_t> lastBackupTime_;
    std::future<void> backup_;  // its destructor waits for a running backup
};

}
