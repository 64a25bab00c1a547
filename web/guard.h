#pragma once
namespace velmorine::web {

// What follows runs in a process of its own. Once that or the game has ended, however it did, so does everything that
// it has started: pages too that would go on by themselves for some seconds.
void StartGuard();

}
