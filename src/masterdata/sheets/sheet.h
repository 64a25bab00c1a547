#pragma once
#include "basic/paths/local_path.h"

#include <memory>
#include <span>

namespace velmorine {

// The rows of a master data table while it is being loaded. IsOpened() and Open() must be called on the main thread.
struct SheetRows {
    virtual ~SheetRows() = default;
    virtual bool Read(std::string_view text, std::string& errors) = 0;  // false if `text` isn't a table
    virtual void RemoveRowsForOtherDevices() = 0;
    virtual std::string Write() const = 0;  // in the format that Read() expects
    virtual bool IsOpened() const = 0;
    virtual void Open() = 0;  // moves the rows into the table
};

struct Sheet {
    std::string_view name;  // name of the table, as in AssetControl::Bundle
    LocalPath path;
    std::unique_ptr<SheetRows> (*createRows)();
    // Whether some rows are only meant for certain types of devices. The rows for this type are then also stored in a
    // separate file, which loads faster.
    bool hasDeviceRows = false;
};

std::span<const Sheet> AllSheets();
const Sheet* FindSheet(std::string_view name);

}
