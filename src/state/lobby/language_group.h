#pragma once
#include "basic/locale_control.h"

namespace velmorine {

// News and notices exist in Korean, Japanese and English. Players with any other language see the English ones.
inline Language ToContentLanguage(Language language) {
    return language == Language::Korean || language == Language::Japanese ? language : Language::English;
}

}
