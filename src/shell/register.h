#pragma once

namespace velmorine {

// Registers the components of shell/ and the widgets of engine_ext/, so that layouts can use them.
void RegisterShell();

}
