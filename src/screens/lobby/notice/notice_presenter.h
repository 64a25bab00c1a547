#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the news web page, and then all current notices.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
