#include "network/error_ui.h"

#include "shell/overlay/loading_indicator.h"
#include "shell/popup/message_popup.h"

namespace velmorine {
namespace {

struct Look {
    int text;
    const char* layout = "Popup_Exception_1Btn";
};
Look LookOf(ServerTrouble what) {
    switch (what) {
        case ServerTrouble::BANNED: return {7004};
        case ServerTrouble::SIGNED_IN_ELSEWHERE: return {6021};
        case ServerTrouble::NO_ANSWER: return {6019, "Popup_Exception_2Btn"};
        case ServerTrouble::HTTP_ERROR: return {20, "Popup_Exception_2Btn"};
        case ServerTrouble::OLD_CLIENT: return {17};
        case ServerTrouble::OLD_ASSETS: return {18};
        case ServerTrouble::MAINTENANCE: return {6064};
        default: return {6020};
    }
}

void ShowPopup(ServerTrouble what, const std::string& detail, std::function<void(bool isOk)> closed) {
    const Look look = LookOf(what);
    MessagePopup::Param param;
    param.SetTexts(look.text);
    param.messages = {param.message, detail};
    param.foremost = true;
    LoadingIndicator::Complete();
    Popup::Open(look.layout, param,
                [closed = std::move(closed)](Popup*, const Popup::Result& result) { closed(result.isOk); });
}

}

ErrorUi::Show ErrorUi::show = &ShowPopup;

}
