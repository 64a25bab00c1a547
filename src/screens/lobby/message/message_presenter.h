#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// The player's inbox, for reading, claiming and deleting messages. Ends when the player closes it.
class MessagePresenter : public IPresenter {
    host::Routine Run() override;
};

}
