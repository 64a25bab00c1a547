/*
 * Declares the call that registers the game's views, scenes and presenters.
 */
#pragma once

namespace velmorine {

void RegisterGame();

}
