#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Returns the origin, such as "https://a.example:8080". Returns an empty string for unusual addresses, which browsers
// might parse differently.
std::string GetOrigin(std::string_view address);

// Whether a page counts as our own. Its origin must be that of the manifest, of an address in the manifest (except
// title backgrounds) or in the tables of URLs, settings and texts, or of a link in the news or notices. Such pages may
// identify the player and control the game, so they must use https or be served from this device.
bool IsOwnPage(std::string_view address);

}
