#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Returns the origin, such as "https://a.example:8080". Returns an empty string if the scheme isn't http or https, or
// if browsers might parse the address differently.
std::string GetOrigin(std::string_view address);

// Whether a page belongs to the game's developers. Its origin must be that of the manifest, or of an address in the
// manifest, the content tables, the news or the notices. Such pages may identify the player and control the game, so
// they must use https or be served from this device.
bool IsOwnPage(std::string_view address);

}
