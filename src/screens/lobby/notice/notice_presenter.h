#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the news web page and all current notices, except those that the player has hidden for today.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
