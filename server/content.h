#pragma once
#include "foundation/fields.h"
#include "packing.h"

#include <map>
#include <memory>
#include <stdexcept>
#include <string>

namespace velmorine::server {

// Identifies a master data table by its name. T is the type of the table's rows:
//     constexpr Sheet<MusicData> songSheet{"musicdata"};
template <class T> struct Sheet {
    const char* name;
};

// The content builder's output: files that are served to the game, and tables that the server's own rules use. Rows
// with an interval (see EVERY_DAYS) recur, so the game never runs out of events.
class Content {
public:
    // `serverAddress` is this server's URL, such as "http://127.0.0.1:1234/". Throws if a file that is needed at
    // startup is missing or corrupt.
    Content(const std::string& assetsFolder, std::string encryptionKey, const std::string& serverAddress, int64_t now);

    int version = 0;
    std::map<std::string, std::string> generatedFiles;  // path → content of files that aren't served from disk

    // Moves recurring rows to their current or next occurrence. `now` is in Unix ms.
    void UpdateRecurringSheetsIfDue(int64_t now);
    // Whether the game can use this version of the master data. After a change, the previous version stays valid for an
    // hour, so players can finish what they are doing.
    bool IsValidVersion(const std::string& clientVersion, int64_t now) const;

    template <class T> const std::vector<T>& Rows(Sheet<T> sheet) const {
        std::shared_ptr<void>& rows = parsedSheets_[sheet.name];
        if (!rows) {
            auto parsedRows = std::make_shared<std::vector<T>>();
            ParseSheet(sheet.name, ValueOf(*parsedRows));
            rows = std::move(parsedRows);
        }
        return *static_cast<const std::vector<T>*>(rows.get());
    }
    template <class T, class K> const T* Find(Sheet<T> sheet, K key) const {
        for (auto& row : Rows(sheet))
            if (KeyOf(row) == key) return &row;
        return nullptr;
    }

private:
    std::string UnpackSheet(const std::string& sheetName) const;
    void ReplaceSheet(const std::string& sheetName, std::string rows);
    void ParseSheet(const char* sheetName, Value rows) const;

    std::string servedFolder_, encryptionKey_;
    std::vector<PackedSheet> sheets_;
    std::map<std::string, std::string, std::less<>> recurringSheets_;  // name → original rows
    std::map<std::string, std::string, std::less<>> replacedSheets_;   // name → rows, if they differ from the file
    int64_t validFrom_ = 0, validUntil_ = 0;                           // validity period of the tables, in Unix ms
    std::string previousVersion_;
    // Each sheet is parsed on first use.
    mutable std::map<std::string, std::shared_ptr<void>, std::less<>> parsedSheets_;
};

}
