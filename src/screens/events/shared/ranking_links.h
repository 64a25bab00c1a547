#pragma once
#include "shell/popup/popup.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

inline constexpr int resultsPendingTextId = 6065;  // shown while the rewards are still being calculated

void OpenSceneAndClosePopup(SCENE_TYPE scene, Popup* popup);  // closes `popup` once the scene is open
void GoToLobby(Popup* popup);
void OpenRankingHelp();

}
