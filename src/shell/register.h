#pragma once

namespace velmorine {

// Registers the components of shell/ and the widgets of engine_ext/, which makes them available in layouts.
void RegisterShell();

}
