#pragma once
#include <string>

namespace velmorine::EngineExtension {

// Converts the path of a downloadable file to the path of the copy that ships with the game, without checking whether
// there is one. Returns an empty string if `filePath` is outside the game's folders.
std::string ToBuiltInPath(const std::string& filePath);
std::string ToBuiltInUrl(const std::string& filePath);  // returns "file:///" if ToBuiltInPath returns an empty string

}
