#pragma once
#include "shell/popup/popup.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

inline constexpr int eventLeagueTextId = 7030;
inline constexpr int resultsPendingTextId = 6065;  // shown if rewards are claimed before the results are final

void OpenSceneAndClosePopup(SCENE_TYPE scene, Popup* popup);  // closes `popup` once the scene is open
void GoToLobby(Popup* popup);
void OpenRankingHelp();

}
