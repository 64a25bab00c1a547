/*
 * Declares the function that registers the live video screens.
 */
#pragma once

namespace velmorine {

void RegisterLiveVideos();

}
