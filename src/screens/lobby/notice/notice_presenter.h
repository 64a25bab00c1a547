#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Greets the player with the day's page of the web, and then with the notices that are due. It is always OK.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
