#pragma once
#include <string>

namespace velmorine::server {

// Moves a database's write-ahead log aside if the database has been replaced by a copy. Otherwise, SQLite would replay
// the log that a killed game has left behind, and destroy the copied accounts.
void MoveForeignLogAside(const std::string& databasePath);

}
