#pragma once
#include <string>

namespace velmorine::server {

// If a killed game has left a write-ahead log behind, and accounts have been copied here from elsewhere since, moves
// the log aside. Otherwise, SQLite would replay the log and destroy the copied accounts.
void MoveForeignLogAside(const std::string& databasePath);

}
