#pragma once
#include <string>

namespace velmorine::server {

// A killed game leaves its log beside its database, and SQLite plays it into whatever lies there at the next start.
// Where accounts were copied to that place meanwhile, this puts it aside: it would take them away.
void PutOthersLogAside(const std::string& file);

}
