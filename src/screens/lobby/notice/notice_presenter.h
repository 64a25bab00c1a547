#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the news web page, then all current notices. Skips any that the player has hidden for today.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
