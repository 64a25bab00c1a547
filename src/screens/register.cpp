/*
 * Registers the features one after another in the order written, from account to store.
 */
#include "screens/register.h"

namespace velmorine {

void RegisterScreens() {
    RegisterAccountScreens(), RegisterCardsScreens(), RegisterEventsScreens(), RegisterLobbyScreens();
    RegisterMusicScreens(), RegisterPlatformScreens(), RegisterProfileScreens(), RegisterStageScreens();
    RegisterStoreScreens();
}

}
