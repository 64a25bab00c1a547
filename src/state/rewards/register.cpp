/*
 * Ties pending rewards to the account: opened, closed and marked as credited by its callbacks.
 */
#include "state/register.h"

#include "masterdata/player/user_control.h"
#include "state/rewards/provide_control.h"

namespace velmorine {

void RegisterRewardsState() {
    UserControl::AddAccountCallbacks(
        {&ProvideControl::Open, &ProvideControl::Close, &ProvideControl::OnWalletReloaded});
}

}
