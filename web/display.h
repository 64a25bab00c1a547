#pragma once
namespace velmorine::web {

// Starts a virtual display on which pages are rendered. They look the same on every desktop, and can't access the
// player's windows.
bool OpenDisplay();

}
