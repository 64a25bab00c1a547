#pragma once
namespace velmorine::web {

// Starts a virtual display for rendering pages, separate from the player's windows. Returns false on failure.
bool OpenDisplay();

}
