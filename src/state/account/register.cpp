#include "masterdata/contents_registry.h"
#include "network/api_except_control.h"
#include "state/account/sign_in.h"
#include "state/account/tutorial_help_control.h"
#include "state/register.h"

namespace velmorine {

void RegisterAccountState() {
    ApiExceptControl::RenewSession = &RenewToken;
    ContentsRegistry::Add<TutorialHelpControl>();
}

}
