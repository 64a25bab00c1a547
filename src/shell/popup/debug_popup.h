#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Shows the technical details of an error.
class DebugPopup : public Popup {
public:
    struct Param : Popup::Param {
        std::string header, message, stackTrace;
    };
    static void Fields(auto& f) {
        Popup::Fields(f), f("header", &DebugPopup::header), f("message", &DebugPopup::message);
        f("stackTrace", &DebugPopup::stackTrace);
    }

private:
    void OnPopupDidStart() override {
        Popup::OnPopupDidStart();
        const auto& param = GetParam<Param>();
        header->text = param.header, message->text = param.message, stackTrace->text = param.stackTrace;
    }
    Ref<host::Text> header, message, stackTrace;
};

}
