#pragma once
namespace velmorine::web {

// Starts a virtual display on which pages are rendered, separately from the player's windows. Pages look the same on
// every desktop.
bool OpenDisplay();

}
