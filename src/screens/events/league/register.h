#pragma once

namespace velmorine {

void RegisterEventViews();     // views shared by several events
void RegisterLeagueScreens();  // weekly league and event league

}
