#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Opens the help at the selected entry. The result is always OK.
class HelpPresenter : public IPresenter {
    host::Routine Run() override;
};

}
