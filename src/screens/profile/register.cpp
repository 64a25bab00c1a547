#include "screens/profile/card/register.h"

#include "screens/profile/missions/register.h"
#include "screens/profile/room/register.h"
#include "screens/register.h"

namespace velmorine {

void RegisterProfileScreens() { RegisterMissions(), RegisterProfileCard(), RegisterMyRoom(); }

}
