#include "shell/date_text.h"

#include "basic/locale_control.h"
#include "shell/text_format.h"

namespace velmorine {

std::string DateText(DateTime day) {
    return FormatText(LocaleControl::GetString(30300028), {day.Year(), day.Month(), day.Day()});
}

}
