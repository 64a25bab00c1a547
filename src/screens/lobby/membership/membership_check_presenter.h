#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Once a day, shows what the player's memberships have given. The result is always OK.
class MembershipCheckPresenter : public IPresenter {
    host::Routine Run() override;
};

}
