/*
 * Declares the one call that registers the shell's components.
 */
#pragma once

namespace velmorine {

void RegisterShell();

}
