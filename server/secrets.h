#pragma once
#include <string>
#include <string_view>

namespace velmorine::server {

std::string NewSecret();                        // 32 letters that nobody can guess
std::string DigestOf(std::string_view secret);  // what is kept of it

}
