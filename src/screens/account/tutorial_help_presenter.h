#pragma once
#include "engine_ext/remote/www_file.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Explains a screen to who sees it for the first time. It is OK in any case.
class TutorialHelpPresenter : public IPresenter {
    host::Routine Run() override;

    std::vector<WWWFile::Result> imageSaveResult;  // keeps the pictures in memory while they are shown
};

}
