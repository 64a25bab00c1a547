#pragma once
namespace velmorine::web {

// Starts a virtual display for rendering pages. Pages stay separate from the player's windows and look the same on
// every desktop. Returns false on failure.
bool OpenDisplay();

}
