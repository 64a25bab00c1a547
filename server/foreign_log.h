#pragma once
#include <string>

namespace velmorine::server {

// Moves the write-ahead log aside if it belongs to other accounts than those in the database. Otherwise, SQLite would
// replay the log and destroy these accounts. Such a log is left behind if accounts are copied here after the game was
// killed, or while it is running.
void MoveForeignLogAside(const std::string& databasePath);

}
