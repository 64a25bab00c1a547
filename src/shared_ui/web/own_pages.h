#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Returns the origin, such as "https://a.example:8080". Returns an empty string for unusual addresses, which browsers
// might parse differently.
std::string GetOrigin(std::string_view address);

// Whether a page is one of our own, which may identify the player and control the game. Its origin must be that of the
// manifest, of an address in the manifest (except title backgrounds) or in the tables of URLs, settings and texts, or
// of a link in the news or notices. It must also use https or be served from this device.
bool IsOwnPage(std::string_view address);

}
