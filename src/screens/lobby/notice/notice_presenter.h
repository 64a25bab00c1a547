#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Shows the web page of the day, and then all current notices.
class NoticePresenter : public IPresenter {
    host::Routine Run() override;
};

}
