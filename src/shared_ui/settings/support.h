#pragma once
#include "shared_ui/settings/support_view.h"
#include "shell/popup/popup.h"

namespace velmorine {

// The actions on the support page.
struct Support {
    static void Bind(SupportView& view, Popup& popup);
    static host::Routine MailToCustomerService();  // includes details about the device and the account
    static host::Routine ShowDiamonds();           // shows paid and free diamonds separately
};

}
