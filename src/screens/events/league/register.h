#pragma once

namespace velmorine {

void RegisterEventViews();     // that several events share
void RegisterLeagueScreens();  // the weekly and the event league

}
