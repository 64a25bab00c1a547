/*
 * Registers the server selection popup's class under its own name.
 */
#include "network/register.h"

#include "host/layout/layout.h"
#include "network/select_server_popup.h"

namespace velmorine {

void RegisterNetwork() { host::Register<SelectServerPopup>("SelectServerPopup"); }

}
