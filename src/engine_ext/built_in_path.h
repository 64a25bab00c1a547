#pragma once
#include <string>

namespace velmorine::EngineExtension {

// Where the copy lies that ships with the game of a file on the device: at the same place below the packaged folder.
// Empty for a path that is not in the game's folders.
std::string ToBuiltInPath(const std::string& filePath);
std::string ToBuiltInUrl(const std::string& filePath);  // "file:///" if there is none

}
