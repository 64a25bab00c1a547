#pragma once
namespace velmorine {

// Registers this folder's widget types for layouts, and lets them receive the other mouse buttons.
void RegisterWidgets();

}
