/*
 * Declares the function that registers the card team screens.
 */
#pragma once

namespace velmorine {

void RegisterCardTeam();

}
