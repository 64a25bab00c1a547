#pragma once
#include <string>

namespace velmorine::server {

// A killed game leaves a write-ahead log behind. If accounts have been copied here from elsewhere since, moves this log
// aside, because SQLite would replay it and destroy the copied accounts.
void MoveForeignLogAside(const std::string& databasePath);

}
