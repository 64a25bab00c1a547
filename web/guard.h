#pragma once
namespace velmorine::web {

// Kills this process when the game exits, and its children when this process ends, even by a crash. Otherwise web pages
// would run on for seconds.
void StartGuard();

}
