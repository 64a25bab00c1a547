#pragma once
#include "basic/locale_control.h"
#include "host/canvas/text.h"

namespace velmorine {

// Fills the text beside it whenever it comes into sight: for what is built before the game has its texts.
class Caption : public host::Component {
public:
    int code = 0;
    void Enabled() override { object().Get<host::Text>()->text = LocaleControl::GetString(code); }
    static void Fields(auto& f) { Component::Fields(f), f("code", &Caption::code); }
};

}
