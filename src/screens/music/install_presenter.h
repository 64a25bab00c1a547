#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Downloads the selected song's files, unless they are already installed, and returns OK. If that fails, shows an error
// and restarts the game instead.
class InstallMusicPresenter : public IPresenter {
public:
    static host::Routine ShowInstallError();

    bool isDownload = true;      // the song's files aren't downloaded until this is true
    float downloadProgress = 0;  // from 0 to 1

private:
    host::Routine Run() override;
    host::Async<bool> InstallSong(int16_t songCode);
};

}
