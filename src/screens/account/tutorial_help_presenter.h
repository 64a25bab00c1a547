#pragma once
#include "engine_ext/remote/www_file.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Explains a screen to players who see it for the first time.
class TutorialHelpPresenter : public IPresenter {
    host::Routine Run() override;

    std::vector<WWWFile::Result> imageSaveResult;  // keeps the images in memory while they are shown
};

}
