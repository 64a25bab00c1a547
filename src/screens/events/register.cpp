#include "screens/register.h"

#include "screens/events/league/register.h"

namespace velmorine {

void RegisterEventsScreens() { RegisterLeagueScreens(); }

}
