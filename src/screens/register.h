#pragma once

namespace velmorine {

// Each feature registers its scenes and presenters, the views and popups that its layouts use, and its entries for
// development (shell/showcase.h).
void RegisterAccountScreens();
void RegisterCardsScreens();
void RegisterEventsScreens();
void RegisterLobbyScreens();
void RegisterMusicScreens();
void RegisterPlatformScreens();
void RegisterProfileScreens();
void RegisterStageScreens();
void RegisterStoreScreens();

void RegisterScreens();  // calls all of the above

}
