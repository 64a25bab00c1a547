#pragma once

namespace velmorine {

enum class SCENE_TYPE {
    None,
    Splash,
    Title,
    Lobby,
    Inventory,
    MyRoom,
    CardBook,
    SelectMusic,
    IngameLoading,
    Ingame,
    Result,
    Profile,
    Store,
    TitleJackEvent,
    PreLobby
};

// Indexed by SCENE_TYPE. Each is also the name of a layout.
inline constexpr const char* SceneName[] = {
    "Application", "SplashScene",   "TitleScene",       "LobbyScene",          "InventoryScene",
    "MyRoomScene", "CardBookScene", "SelectMusicScene", "IngameLoadingScene",  "IngameScene",
    "ResultScene", "ProfileScene",  "StoreScene",       "TitleJackEventScene", "PreLobbyScene"};

}
