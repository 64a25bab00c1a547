/*
 * Prepares texts for mails and hands a finished message to the device as a mailto URL. If the
 * device can't open it, a popup shows the recipient's address instead, so the player can still
 * write by other means.
 */
#include "shared_ui/mail.h"

#include "basic/locale_control.h"
#include "foundation/text/replace_all.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "shared_ui/common_popups.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"

namespace velmorine {

std::string GetMailText(int64_t textCode) { return ReplaceAll(LocaleControl::GetString(textCode), "\\n", "\n"); }

host::Routine ComposeMail(std::string recipient, std::string subject, std::string body) {
    constexpr int noMailProgramTextId = 6120;
    constexpr CommonPopup noMailProgramPopup{"Popup_Notice_1Btn", noMailProgramTextId};
    bool isOpened = false;
    {
        // The enclosing block ends the indicator before the popup below can open.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await Wait::BlockTouches(0.5f);
        // Subject and body are encoded because an "&" in them would otherwise begin a new field.
        isOpened = co_await host::Device::OpenUrl("mailto:" + CheckUri::ToURI(recipient) + "?subject=" +
                                                  UriQuery::Encode(subject) + "&body=" + UriQuery::Encode(body));
    }
    if (!isOpened) co_await noMailProgramPopup.OpenWithExtraLine(recipient);
}

}
