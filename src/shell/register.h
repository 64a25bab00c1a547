#pragma once

namespace velmorine {

// Registers the components of shell/, which makes them available in layouts.
void RegisterShell();

}
