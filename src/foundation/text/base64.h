#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace velmorine::Base64 {

std::string Encode(std::string_view bytes);
// Returns std::nullopt if the text isn't valid Base64. Ignores whitespace around it.
std::optional<std::string> Decode(std::string_view text);

}
