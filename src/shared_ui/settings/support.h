#pragma once
#include "shared_ui/settings/support_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// What the support page leads to.
struct Support {
    static void Bind(SupportView& view, Popup& popup);
    static host::Routine MailToCustomerService();  // with what they need to know of the device
    static host::Routine ShowDiamonds();           // those that were paid for, and the others
};

}
