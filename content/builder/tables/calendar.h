#pragma once
#include "rows.h"

namespace velmorine::content {

// Expands calendar rows into one row per date or month. Rows without a month apply to all months, and those without a
// year to every year. More specific rows take precedence.
void ExpandCalendars(Sheets& sheets);

}
