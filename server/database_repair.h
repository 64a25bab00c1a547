#pragma once
#include "database.h"

namespace velmorine::server {

// Opens the account database at `databasePath`. `createTablesSql` creates missing tables. A damaged database is set
// aside, and rebuilt from its backup and all rows that are still readable.
std::unique_ptr<Database> OpenOrRepair(const std::string& databasePath, const char* createTablesSql);

// Backs up the account database, unless it is damaged. The database can stay in use meanwhile.
void BackUpDatabase(const std::string& databasePath);

}
