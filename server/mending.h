#pragma once
#include "database.h"

namespace velmorine::server {

// Opens the accounts' database at `file` and creates `tables` if they are missing. A damaged database is set aside, and
// rebuilt from its backup and all rows that are still readable.
std::unique_ptr<Database> OpenWhole(const std::string& file, const char* tables);

// Backs up the accounts' database, unless it is damaged. It may be in use meanwhile.
void KeepCopy(const std::string& file);

}
