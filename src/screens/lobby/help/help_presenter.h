/*
 * Declares the presenter that preloads and shows the help popup.
 */
#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

class HelpPresenter : public IPresenter {
    host::Routine Run() override;
};

}
