#pragma once
#include "rows.h"

namespace velmorine::content {

// Expands calendar rows into one row per date. Rows without a month apply to all months, and those without a year to
// every year. More specific rows take precedence.
void FillCalendar(Sheets& sheets);

}
