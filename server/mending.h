#pragma once
#include "database.h"

namespace velmorine::server {

// The accounts' database at `file`, ready for use, with `tables` in it. At each opening it is checked, and a copy of
// the whole one is kept beside it. One that is damaged is put aside, and made anew from that copy and all that can
// still be read.
std::unique_ptr<Database> OpenWhole(const std::string& file, const char* tables);

}
