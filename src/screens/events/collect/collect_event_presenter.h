/*
 * Declares a presenter whose work runs as the routine `Run`.
 */
#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

class CollectEventPresenter : public IPresenter {
    host::Routine Run() override;
};

}
