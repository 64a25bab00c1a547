#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Opens the help at an entry. It is OK once it was closed.
class HelpPresenter : public IPresenter {
    host::Routine Run() override;
};

}
