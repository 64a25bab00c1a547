#pragma once
#include <string>

namespace velmorine::EngineExtension {

// For a file on the device, returns the path of the copy that ships with the game. It has the same relative path in the
// assets folder. Empty if the file isn't in one of the game's folders.
std::string ToBuiltInPath(const std::string& filePath);
std::string ToBuiltInUrl(const std::string& filePath);  // "file:///" if that path is empty

}
