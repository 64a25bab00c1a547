#pragma once

namespace velmorine {

// Each function registers the screens and popups of one feature.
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
