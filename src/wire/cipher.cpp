#include "wire/cipher.h"

#include "foundation/text/base64.h"

#include <openssl/evp.h>

#include <memory>

namespace velmorine {
namespace {

std::optional<std::string> Run(const EVP_CIPHER* kind, bool enciphers, std::string_view key, std::string_view iv,
                               std::string_view data) {
    if (int(key.size()) != EVP_CIPHER_key_length(kind) || int(iv.size()) != EVP_CIPHER_iv_length(kind)) return {};
    auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                             &EVP_CIPHER_CTX_free);
    std::string result(data.size() + EVP_MAX_BLOCK_LENGTH, 0);
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int length = 0, last = 0;
    if (!EVP_CipherInit_ex(context.get(), kind, nullptr, bytes(key), bytes(iv), enciphers) ||
        !EVP_CipherUpdate(context.get(), out, &length, bytes(data), data.size()) ||
        !EVP_CipherFinal_ex(context.get(), out + length, &last))
        return {};
    result.resize(length + last);
    return result;
}

std::optional<std::string> Encode(const std::optional<std::string>& bytes) {
    if (!bytes) return {};
    return Base64::Encode(*bytes);
}

}

std::optional<std::string> Cipher::encrypt(std::string_view key, std::string_view iv, std::string_view data) {
    return Encode(Run(EVP_aes_256_cbc(), true, key, iv, data));
}

std::optional<std::string> Cipher::decrypt(std::string_view key, std::string_view iv, std::string_view data) {
    const auto bytes = Base64::Decode(data);
    return bytes ? Run(EVP_aes_256_cbc(), false, key, iv, *bytes) : bytes;
}

std::optional<std::string> CipherSimple::encrypt(std::string_view key, std::string_view data) {
    return Encode(Run(EVP_aes_256_ecb(), true, key, "", data));
}

std::optional<std::string> CipherSimple::decrypt(std::string_view key, std::string_view bytes) {
    return Run(EVP_aes_256_ecb(), false, key, "", bytes);
}

std::optional<std::string> CipherSimple::decryptForBase64(std::string_view key, std::string_view base64) {
    const auto bytes = Base64::Decode(base64);
    return bytes ? decrypt(key, *bytes) : bytes;
}

}
