#pragma once
#include <string>
#include <string_view>

namespace velmorine {

std::string OriginOf(std::string_view address);  // "https://a.example:8080"; empty if a browser might read it otherwise

// True for an address, or an origin, of the game's makers: those that the manifest, the content tables or the news of
// the server name. They may learn who plays, and act in the game; so they must be https, or a server on this machine.
bool IsOwnPage(std::string_view address);

}
