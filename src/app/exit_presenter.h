#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks whether to leave the game, beside a banner that leads to a page of the web.
class ExitPresenter : public IPresenter {
    host::Routine Run() override;
};

}
