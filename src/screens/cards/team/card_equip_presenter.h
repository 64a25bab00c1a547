#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Puts a card into the team of its album. Where somebody else stands in its place, it asks first. It reports OK
// whatever has come of it.
class CardEquipPresenter : public IPresenter {
    host::Routine Run() override;
};

}
