#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Which screen the tutorial help is to explain; it does so the first time only.
struct TutorialHelpParam : IPresenter::Param {
    static constexpr int Ingame = 3;
    int state = 0;
};

}
