#pragma once
#include <string>

namespace velmorine::server {

// Moves the write-ahead log of a database aside if the database has been replaced by a copy since. SQLite replays a log
// that a killed game has left behind, which would destroy the copied accounts.
void SetForeignLogAside(const std::string& file);

}
