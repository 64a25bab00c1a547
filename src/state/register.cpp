/*
 * Sets up the state of all ten features by calling their registration functions in turn.
 */
#include "state/register.h"

namespace velmorine {

void RegisterState() {
    RegisterAccountState(), RegisterCardsState(), RegisterEventsState(), RegisterLobbyState(), RegisterMusicState();
    RegisterPlatformState(), RegisterProfileState(), RegisterRewardsState(), RegisterStageState(), RegisterStoreState();
}

}
