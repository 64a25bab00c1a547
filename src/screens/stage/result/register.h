/*
 * Gives RegisterStageScreens one call for the result screens and their samples.
 */
#pragma once

namespace velmorine {

void RegisterResult();

}
