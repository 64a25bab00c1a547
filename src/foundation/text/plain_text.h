#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// What a player has written, for others to read: in one line, and without a tag that a text of the game would obey. It
// looks the same otherwise.
std::string PlainText(std::string_view written);

}
