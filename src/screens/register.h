#pragma once

namespace velmorine {

// Each function registers a feature's scenes and presenters, the views and popups used by its layouts, and its showcase
// entries for development (see shell/showcase.h).
void RegisterAccountScreens();
void RegisterCardsScreens();
void RegisterEventsScreens();
void RegisterLobbyScreens();
void RegisterMusicScreens();
void RegisterPlatformScreens();
void RegisterProfileScreens();
void RegisterStageScreens();
void RegisterStoreScreens();

void RegisterScreens();  // registers the screens of all features

}
