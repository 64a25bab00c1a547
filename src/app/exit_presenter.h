#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks whether to quit the game. The popup can also show a banner that links to a web page.
class ExitPresenter : public IPresenter {
    host::Routine Run() override;
};

}
