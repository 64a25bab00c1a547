#include "state/account/tutorial_control.h"

// What of the account is still to be built.

namespace velmorine {

void TutorialControl::GoAutoSync() {}

}
