#pragma once
#include "rows.h"

namespace velmorine::content {

// Turns the rows of calendars into a row for each date. Rows without a month apply to all months, and those without a
// year to every year. More specific rows take precedence.
void FillCalendar(Sheets& sheets);

}
