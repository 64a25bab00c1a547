#pragma once
#include <functional>
#include <string>

namespace velmorine::web {

void SendToGame(const std::string& message);  // sends a message to the game
void ReceiveFromGame(std::function<void(const std::string& message)>
                         handler);  // calls `handler` for each message; ends the main loop when the game exits

}
