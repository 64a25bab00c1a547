#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows current news, except for what the player has hidden for today.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
