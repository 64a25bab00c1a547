/*
 * Fills the player's localised date pattern, passing the year, month and day in that order.
 */
#include "shell/date_text.h"

#include "basic/locale_control.h"
#include "shell/text_format.h"

namespace velmorine {

std::string FormatDate(DateTime date) {
    constexpr int dateFormatTextId = 30300028;
    return FormatText(LocaleControl::GetString(dateFormatTextId), {date.Year(), date.Month(), date.Day()});
}

}
