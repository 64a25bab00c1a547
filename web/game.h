#pragma once
#include <functional>
#include <string>

namespace velmorine::web {

void Tell(const std::string& what);  // sends a message to the game
void Listen(std::function<void(const std::string& said)>
                take);  // calls `take` for each message; ends the main loop when the game exits

}
