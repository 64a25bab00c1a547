#pragma once
namespace velmorine::web {

// This program ends with the game, and then, however it did, so does everything that it has started: pages too that
// would go on by themselves for some seconds.
void StartGuard();

}
