#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the collect event and opens its boxes.
class CollectEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
