#include "foundation/text/base64.h"

#include <openssl/evp.h>

namespace velmorine::Base64 {

std::string Encode(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);  // one extra byte, because OpenSSL appends a null character
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
    return text;
}

std::optional<std::string> Decode(std::string_view text) {
    constexpr std::string_view whitespace = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(whitespace), text.size()));
    text = text.substr(0, text.find_last_not_of(whitespace) + 1);
    // Checks the padding characters ("="), because OpenSSL accepts them anywhere.
    const size_t padding = text.size() - std::min(text.find('='), text.size());
    if (padding > 2 || (padding == 2 && !text.ends_with("=="))) return {};
    std::string bytes(text.size() / 4 * 3, 0);
    const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                       reinterpret_cast<const unsigned char*>(text.data()), text.size());
    if (text.size() % 4 || length < 0) return {};
    bytes.resize(length - padding);
    return bytes;
}

}
