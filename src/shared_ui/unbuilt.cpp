#include "shared_ui/share.h"

// What of the shared views is still to be built. Until then there is nothing to see of them.

namespace velmorine {

void Share::ActiveButton(SCREEN_TYPE) {}
void Share::HideButton() {}

}
