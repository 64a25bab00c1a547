#pragma once
#include "basic/locale_control.h"

namespace velmorine {

// News and notices only exist in Korean, Japanese and English. Returns English for all other languages.
inline Language ToContentLanguage(Language language) {
    return language == Language::Korean || language == Language::Japanese ? language : Language::English;
}

}
