#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// At the end of a rank: the missions that lead to the next one, its reward, and how to get there at once.
class UserAdvancementPresenter : public IPresenter {
    host::Routine Run() override;
};

}
