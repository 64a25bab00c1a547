/*
 * Registers the profile screens by calling the register functions of three subfolders in turn.
 */
#include "screens/register.h"

#include "screens/profile/card/register.h"
#include "screens/profile/missions/register.h"
#include "screens/profile/room/register.h"

namespace velmorine {

void RegisterProfileScreens() { RegisterMissions(), RegisterProfileCard(), RegisterMyRoom(); }

}
