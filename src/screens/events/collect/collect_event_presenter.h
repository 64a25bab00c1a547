#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The collect event: what its boxes cost and hold, and their opening.
class CollectEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
