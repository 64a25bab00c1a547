#include "screens/register.h"

namespace velmorine {

void RegisterLobbyScreens() {}

}
