#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the inbox, where players read and delete messages and claim the attached items.
class MessagePresenter : public IPresenter {
    host::Routine Run() override;
};

}
