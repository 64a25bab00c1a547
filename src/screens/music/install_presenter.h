#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Brings the files of the selected song onto the device. OK: they are all there. Else the game begins anew.
class InstallMusicPresenter : public IPresenter {
public:
    static host::Routine TellOfFailure();

private:
    host::Routine Run() override;
};

}
