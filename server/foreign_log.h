#pragma once
#include <string>

namespace velmorine::server {

// If the game is killed, its write-ahead log stays behind, and SQLite replays it at the next start. Moves the log aside
// if the database has been replaced by a copy since: the replay would destroy those accounts.
void SetForeignLogAside(const std::string& file);

}
