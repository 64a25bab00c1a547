#pragma once
#include <string>

namespace velmorine::EngineExtension {

// Returns the path of the built-in copy of a downloaded file, which has the same relative path in the assets folder.
// Returns an empty string if the file isn't in one of the game's folders.
std::string ToBuiltInPath(const std::string& filePath);
std::string ToBuiltInUrl(const std::string& filePath);  // "file:///" if there is no built-in path

}
