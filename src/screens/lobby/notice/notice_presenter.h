#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the news web page, and then all current notices. Leaves out what the player has hidden for today.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
