#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Once a day, shows the gifts from the player's memberships. The result is always OK.
class MembershipCheckPresenter : public IPresenter {
    host::Routine Run() override;
};

}
