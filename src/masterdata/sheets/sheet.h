#pragma once
#include "basic/paths/local_path.h"

#include <memory>
#include <span>

namespace velmorine {

// The rows of one sheet, on their way from its file into their table. Up to the last step this may be on any thread.
struct SheetRows {
    virtual ~SheetRows() = default;
    virtual bool Read(std::string_view text, std::string& faults) = 0;  // false if it is no table at all
    virtual void KeepThoseOfDevice() = 0;
    virtual std::string Write() const = 0;  // as Read takes them
    virtual bool IsOpened() const = 0;      // the table has rows from before
    virtual void Open() = 0;                // hands them over
};

// A sheet of the master data that the game knows.
struct Sheet {
    std::string_view name;  // in the list of sheets
    LocalPath file;
    std::unique_ptr<SheetRows> (*rows)();
    bool isOfDevice = false;  // some rows are for other devices; those that stay are kept in a file of their own
};

std::span<const Sheet> AllSheets();
const Sheet* FindSheet(std::string_view name);

}
