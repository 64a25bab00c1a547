#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the news web page and the current notices, unless the player has hidden them for today.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
