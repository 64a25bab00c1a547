#pragma once

namespace velmorine {

// The screens of each feature: its views and popups for layouts, its presenters, scenes and what can be looked at
// (shell/showcase.h).
void RegisterAccountScreens();
void RegisterCardsScreens();
void RegisterEventsScreens();
void RegisterLobbyScreens();
void RegisterMusicScreens();
void RegisterPlatformScreens();
void RegisterProfileScreens();
void RegisterStageScreens();
void RegisterStoreScreens();

void RegisterScreens();  // all of them

}
