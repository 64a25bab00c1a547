/*
 * Declares the functions that register the event views and the league screens; the league one
 * calls the other itself.
 */
#pragma once

namespace velmorine {

void RegisterEventViews();
void RegisterLeagueScreens();

}
