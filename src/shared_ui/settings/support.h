#pragma once
#include "shared_ui/settings/support_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

struct Support {
    static void Bind(SupportView& view, Popup& popup);
    static host::Routine MailToCustomerService();  // includes device and account details
    static host::Routine ShowDiamondBalance();     // lists paid and free diamonds separately
};

}
