#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// The player's selections for the next session, as input for IngameLoading. The song must be installed.
PlaySetup SelectedPlaySetup();
PlayPictures SelectedPlayPictures();

// Deletes the song's files that couldn't be loaded, so that they are downloaded again.
void DeleteDamagedFiles(const IngameLoadingDatas& datas);

}
