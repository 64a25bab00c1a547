#pragma once
namespace velmorine::web {

// Kills this process when the game exits, and its children when this process ends, even if it crashes. Otherwise web
// pages could keep running for seconds.
void StartProcessGuard();

}
