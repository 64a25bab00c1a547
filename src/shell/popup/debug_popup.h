#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

class DebugPopup : public Popup {
public:
    struct Param : Popup::Param {
        std::string header, message, stackTrace;
    };
    static void Fields(auto& field) {
        Popup::Fields(field), field("header", &DebugPopup::header), field("message", &DebugPopup::message);
        field("stackTrace", &DebugPopup::stackTrace);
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
