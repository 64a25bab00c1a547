#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// Return the setup and images for the selected song or for calibration.
PlaySetup SelectedPlaySetup();
PlayPictures SelectedPlayPictures();

// Deletes song files that failed to load, so that they are downloaded again next time.
void DeleteCorruptFiles(const IngameLoadingDatas& loadedData);

}
