#pragma once
#include "shell/popup/popup.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

// What an event's ranking leads to.
void LeaveFor(SCENE_TYPE scene, Popup* ranking);  // it closes once the scene is there
void GoHome(Popup* ranking);
void OpenRankingHelp();

}
