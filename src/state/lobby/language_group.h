#pragma once
#include "basic/locale_control.h"

namespace velmorine {

// Returns the language in which to show news and notices: Korean, Japanese or, for all other languages, English.
inline Language ToContentLanguage(Language language) {
    return language == Language::Korean || language == Language::Japanese ? language : Language::English;
}

}
