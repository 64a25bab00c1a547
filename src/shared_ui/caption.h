#pragma once
#include "basic/locale_control.h"
#include "host/canvas/text.h"

namespace velmorine {

// Sets the text on the same object each time the object becomes active. For layouts that are loaded before the game's
// texts.
class Caption : public host::Component {
public:
    int code = 0;
    void Enabled() override { object().Get<host::Text>()->text = LocaleControl::GetString(code); }
    static void Fields(auto& field) { Component::Fields(field), field("code", &Caption::code); }
};

}
