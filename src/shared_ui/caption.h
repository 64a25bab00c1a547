#pragma once
#include "basic/locale_control.h"
#include "host/canvas/text.h"

namespace velmorine {

// Shows the localized text `code` in the Text component of the same object. Looks it up again each time the object
// becomes active.
class Caption : public host::Component {
public:
    int code = 0;
    void OnEnabled() override { object().Get<host::Text>()->text = LocaleControl::GetString(code); }
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("code", &Caption::code); }
};

}
