/*
 * Gives startup code a single call that registers the shared user interface.
 */
#pragma once

namespace velmorine {

void RegisterSharedUi();

}
