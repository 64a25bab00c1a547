#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// The player's selections for the next session, as input for IngameLoading. The song must be installed.
PlaySetup ChosenPlay();
PlayPictures ChosenPictures();

// Deletes those files of the song that couldn't be read, because they are damaged. They are then downloaded again.
void DropDamagedFiles(const IngameLoadingDatas& datas);

}
