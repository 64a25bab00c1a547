#pragma once
namespace velmorine::web {

// A display of its own that nobody sees. So pages are drawn alike on every desktop and without one, and never come near
// the player's.
bool OpenDisplay();

}
