#pragma once
#include <string>
#include <string_view>

namespace velmorine::server {

std::string NewSecret();                                                     // 32 letters that nobody can guess
std::string DigestOf(std::string_view secret);                               // what is kept of it
std::string SlowDigestOf(std::string_view password, std::string_view salt);  // of what somebody has thought up

}
