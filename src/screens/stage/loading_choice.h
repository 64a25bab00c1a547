#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// What is chosen for a play, with the player's own unit, as the loading takes it. Its files must be installed.
PlaySetup ChosenPlay();
PlayPictures ChosenPictures();

// The files of the chosen song that turned out to be damaged go, so that they are fetched anew.
void DropDamagedFiles(const IngameLoadingDatas& datas);

}
