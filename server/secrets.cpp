/*
 * Creates random secrets and turns secrets or passwords into digests, all as lowercase hex text.
 * If OpenSSL can't deliver random bytes or a password hash, the caller gets an exception instead
 * of a result.
 */
#include "secrets.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <array>
#include <stdexcept>

namespace velmorine::server {

// Pads each byte to two digits, so the length is fixed: the bytes 0x0a and 0xff become "0aff".
static std::string ToHex(const auto& bytes) { return fmt::format("{:02x}", fmt::join(bytes, "")); }

std::string GenerateSecret() {
    std::array<unsigned char, 16> bytes;
    if (RAND_bytes(bytes.data(), bytes.size()) != 1) throw std::runtime_error("can't generate random numbers");
    return ToHex(bytes);
}

std::string HashSecret(std::string_view secret) {
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), digest.data());
    return ToHex(digest);
}

std::string HashPassword(std::string_view password, std::string_view salt) {
    // Affects the result: with another count, the same password and salt no longer match digests
    // made earlier.
    constexpr int iterations = 100'000;
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    if (PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                          int(salt.size()), iterations, EVP_sha256(), int(digest.size()), digest.data()) != 1)
        throw std::runtime_error("can't hash the password");
    return ToHex(digest);
}

}
