/*
 * Numbers the screens and maps each number to its layout's name.
 */
#pragma once

namespace velmorine {

// The order matters: values below Lobby open without changing the back history, and each value is
// an index into SceneName, so both lists must change together.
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

// Names of the scenes' layouts, in the order of SCENE_TYPE.
inline constexpr const char* SceneName[] = {
    "Application", "SplashScene",   "TitleScene",       "LobbyScene",          "InventoryScene",
    "MyRoomScene", "CardBookScene", "SelectMusicScene", "IngameLoadingScene",  "IngameScene",
    "ResultScene", "ProfileScene",  "StoreScene",       "TitleJackEventScene", "PreLobbyScene"};

}
