#include "network/api_except_control.h"
#include "state/account/sign_in.h"
#include "state/register.h"

namespace velmorine {

void RegisterAccountState() { ApiExceptControl::RenewSession = &RenewToken; }

}
