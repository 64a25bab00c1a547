#pragma once
#include <string>
#include <string_view>

namespace velmorine::server {

std::string NewSecret();                                                     // 32 random hex digits
std::string DigestOf(std::string_view secret);                               // for storing a secret from NewSecret()
std::string SlowDigestOf(std::string_view password, std::string_view salt);  // for passwords that people choose

}
