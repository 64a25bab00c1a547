#include "state/register.h"

namespace velmorine {

void RegisterPlatformState() {}

}
