#pragma once
#include "rows.h"

namespace velmorine::content {

// Expands each calendar row into rows for the dates or months that it applies to. Rows without a month apply to all
// months, and those without a year to every year. More specific rows take precedence.
void ExpandCalendars(Sheets& sheets);

}
