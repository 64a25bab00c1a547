#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The message box, in which messages are read, taken and thrown away. It is done when the player closes it.
class MessagePresenter : public IPresenter {
    host::Routine Run() override;
};

}
