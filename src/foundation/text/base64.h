#pragma once
#include <optional>
#include <string>
#include <string_view>

// Standard Base64 with padding.
namespace velmorine::Base64 {

std::string Encode(std::string_view bytes);
std::optional<std::string> Decode(std::string_view text);  // ignores leading and trailing whitespace

}
