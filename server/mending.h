#pragma once
#include "database.h"

namespace velmorine::server {

// The accounts' database at `file`, ready for use, with `tables` in it. It is checked first. One that is damaged is put
// aside, and made anew from the copy beside it and all that can still be read.
std::unique_ptr<Database> OpenWhole(const std::string& file, const char* tables);

// Renews that copy, if the database is whole. It may be in use meanwhile.
void KeepCopy(const std::string& file);

}
