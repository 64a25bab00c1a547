#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Downloads the selected song's files, unless they are already installed. Its result is OK once the song is complete.
// If the download fails, the game restarts.
class InstallMusicPresenter : public IPresenter {
public:
    static host::Routine ShowInstallError();

    bool isDownload = true;      // the download waits until this is true
    float downloadProgress = 0;  // from 0 to 1

private:
    host::Routine Run() override;
    host::Async<bool> InstallSong(int16_t songCode);
};

}
