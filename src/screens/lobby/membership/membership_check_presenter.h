#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Tells once a day what the player's memberships have brought. It is always OK.
class MembershipCheckPresenter : public IPresenter {
    host::Routine Run() override;
};

}
