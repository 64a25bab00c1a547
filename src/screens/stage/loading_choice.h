#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// Return the setup and images for playing the selected song, which must be installed.
PlaySetup SelectedPlaySetup();
PlayPictures SelectedPlayPictures();

// Deletes song files that failed to load, so that they are downloaded again next time.
void DeleteDamagedFiles(const IngameLoadingDatas& loadedData);

}
