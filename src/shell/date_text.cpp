#include "shell/date_text.h"

#include "basic/locale_control.h"
#include "shell/text_format.h"

namespace velmorine {

std::string DateText(DateTime date) {
    constexpr int dateFormatText = 30300028;
    return FormatText(LocaleControl::GetString(dateFormatText), {date.Year(), date.Month(), date.Day()});
}

}
