#include "screens/events/league/register.h"

namespace velmorine {

void RegisterLeagueScreens() { RegisterEventViews(); }

}
