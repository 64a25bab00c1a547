#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Returns the origin, such as "https://a.example:8080". Returns an empty string if the address doesn't start with http
// or https, or if a browser could read it differently.
std::string GetOrigin(std::string_view address);

// Whether an address or origin belongs to the game's developers, which means that the manifest, the content tables or
// the server's news contain it. These pages may identify the player and control the game, so they need https or a
// server on this device.
bool IsOwnPage(std::string_view address);

}
