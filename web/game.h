#pragma once
#include <functional>
#include <string>

namespace velmorine::web {

void SendToGame(const std::string& message);
// Calls `handleMessage` for each message from the game. Ends the main loop when the game disconnects.
void ListenToGame(std::function<void(const std::string& message)> handleMessage);

}
