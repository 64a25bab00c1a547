#pragma once
#include "play/loading/ingame_loading.h"

namespace velmorine {

// The player's selections for the next session, such as the song and its images. The song must be installed.
PlaySetup SelectedPlaySetup();
PlayPictures SelectedPlayPictures();

// Deletes song files that failed to load, so that they are downloaded again.
void DeleteDamagedFiles(const IngameLoadingDatas& datas);

}
