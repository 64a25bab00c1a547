#pragma once
#include "engine_ext/remote/www_file.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows a screen's help images, unless the player has already seen them.
class TutorialHelpPresenter : public IPresenter {
    host::Routine Run() override;

    std::vector<WWWFile::Result> imageSaveResult;  // keeps the images in memory while they are shown
};

}
