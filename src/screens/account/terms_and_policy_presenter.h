#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Fetches the terms of service and the privacy policy in the player's language, and asks for his agreement to both.
// Without them the game starts anew.
class TermsAndPolicyPresenter : public IPresenter {
    host::Routine Run() override;
};

}
