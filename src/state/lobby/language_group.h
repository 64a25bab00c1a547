#pragma once
#include "basic/locale_control.h"

namespace velmorine {

// What the server has to tell comes in Korean, in Japanese, and in English for all others.
inline Language GroupOf(Language language) {
    return language == Language::Korean || language == Language::Japanese ? language : Language::English;
}

}
