#pragma once
#include "state/account/login_control.h"

namespace velmorine {

host::Async<bool> SignIn();  // for the title that is being replaced

}
