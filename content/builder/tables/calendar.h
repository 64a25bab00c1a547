#pragma once
#include "rows.h"

namespace velmorine::content {

// The gifts of a month are written once. A row that names no month counts in all of them, one that names no year in
// every year; what is said of a single day or month takes the place of that.
void FillCalendar(Sheets& sheets);

}
