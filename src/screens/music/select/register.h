/*
 * Declares the function that registers the song selection screen's types.
 */
#pragma once

namespace velmorine {

void RegisterSelectMusic();

}
