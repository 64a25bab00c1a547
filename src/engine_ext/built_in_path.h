#pragma once
#include <string>

namespace velmorine::EngineExtension {

// Returns the path of the copy of a downloadable file that ships with the game. Returns an empty string if `filePath`
// is outside the game's folders.
std::string ToBuiltInPath(const std::string& filePath);
std::string ToBuiltInUrl(const std::string& filePath);  // returns "file:///" if ToBuiltInPath returns an empty string

}
