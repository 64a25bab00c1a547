/*
 * Shows a header, a message and a stack trace, which are copied from the popup's parameters when
 * it starts.
 */
#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

class DebugPopup : public Popup {
public:
    struct Param : Popup::Param {
        std::string header, message, stackTrace;
    };
    static void VisitFields(auto& visit) {
        Popup::VisitFields(visit), visit("header", &DebugPopup::header), visit("message", &DebugPopup::message);
        visit("stackTrace", &DebugPopup::stackTrace);
    }

private:
    void OnPopupDidStart() override {
        Popup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        header->text = param.header, message->text = param.message, stackTrace->text = param.stackTrace;
    }
    /* OnPopupDidStart() uses all three without checking them, so the layout has to provide each
       one. */
    Ref<host::Text> header, message, stackTrace;
};

}
