#pragma once
#include <string>

namespace velmorine::server {

// A game leaves its write-ahead log behind if it was killed, or if its accounts were replaced while it was running. If
// the accounts here are a copy from elsewhere, moves this log aside, because SQLite would replay it and destroy them.
void MoveForeignLogAside(const std::string& databasePath);

}
