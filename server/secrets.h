#pragma once
#include <string>
#include <string_view>

namespace velmorine::server {

std::string GenerateSecret();                                                // 32 random hex digits
std::string HashSecret(std::string_view secret);                             // for secrets from GenerateSecret()
std::string HashPassword(std::string_view password, std::string_view salt);  // for passwords that players choose

}
