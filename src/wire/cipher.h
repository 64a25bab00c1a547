#pragma once
#include <optional>
#include <string>
#include <string_view>

// AES with a key of 32 bytes, as the game, its server and the builder of its content use it. Texts are UTF-8, what is
// enciphered is Base64. The key is a setting. Nothing comes out where a key or vector has another length, and where
// what comes in was never enciphered; a wrong key may also give nonsense.

namespace velmorine {

// For questions and answers (CBC). Each pair has a vector of its own, of 16 bytes.
struct Cipher {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view iv, std::string_view data);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view iv, std::string_view data);
};

// For tables (ECB): the same text always looks the same.
struct CipherSimple {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view data);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view bytes);  // these are no Base64
    static std::optional<std::string> decryptForBase64(std::string_view key, std::string_view base64);
};

}
