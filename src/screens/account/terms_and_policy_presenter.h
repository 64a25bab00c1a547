#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Downloads the terms of service and the privacy policy, and asks the player to agree to both. If either is
// unavailable, the game restarts.
class TermsAndPolicyPresenter : public IPresenter {
    host::Routine Run() override;
};

}
