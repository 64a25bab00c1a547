#pragma once
#include "database.h"

namespace velmorine::server {

// Opens the account database. `createTablesSql` creates missing tables. If the database is damaged, keeps a copy and
// rebuilds the database from its backup and any rows that can still be read.
std::unique_ptr<Database> OpenOrRepair(const std::string& databasePath, const char* createTablesSql);

// Backs up the account database, unless it is damaged. The database can stay in use during the backup.
void BackUpDatabase(const std::string& databasePath);

}
