#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Brings the files of the selected song onto the device. OK: they are all there. Else the game begins anew.
class InstallMusicPresenter : public IPresenter {
public:
    static host::Routine TellOfFailure();

    bool isDownload = true;      // else it waits
    float downloadProgress = 0;  // from 0 to 1

private:
    host::Routine Run() override;
    host::Async<bool> Install(int16_t music);
};

}
