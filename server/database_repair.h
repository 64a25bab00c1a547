#pragma once
#include "database.h"

namespace velmorine::server {

// Opens the accounts' database at `file` and creates `tables` if they are missing. A damaged database is set aside, and
// rebuilt from its backup and all rows that are still readable.
std::unique_ptr<Database> OpenOrRepair(const std::string& file, const char* createTables);

// Backs up the accounts' database, unless it is damaged. It may be in use meanwhile.
void BackUpDatabase(const std::string& file);

}
