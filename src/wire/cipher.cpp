/*
 * Runs AES-256 through OpenSSL, in CBC mode for Cipher and in ECB mode for CipherSimple. RunCipher
 * does the work for both on raw bytes, and the functions around it add or remove the Base64 layer.
 * The synchronous functions pass its empty result on to the caller, while the asynchronous ones
 * turn it into an exception that RunOnThread stores in the handle. The worker thread and the
 * handle's owner share this handle, and the atomic Progress orders their access to it.
 */
#include "wire/cipher.h"

#include "foundation/text/base64.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace velmorine {
namespace {

using ProgressCallback = std::function<void(float progress)>;  // may throw CipherCanceled to stop the operation
// Carries no data. It has its own type so that RunOnThread can tell a cancellation from an error.
struct CipherCanceled {};
void IgnoreProgress(float) {}

constexpr bool encrypting = true, decrypting = false;

// The lengths are checked first because OpenSSL receives bare pointers and would read past the end
// of a short key or IV. AES-256 needs a 32-byte key; the IV has 16 bytes in CBC mode and none in
// ECB mode.
std::optional<std::string> RunCipher(const EVP_CIPHER* algorithm, bool isEncrypting, std::string_view key,
                                     std::string_view iv, std::string_view input,
                                     const ProgressCallback& reportProgress = IgnoreProgress) {
    if (int(key.size()) != EVP_CIPHER_key_length(algorithm) || int(iv.size()) != EVP_CIPHER_iv_length(algorithm))
        return {};
    auto toBytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
    // Owned by a smart pointer because reportProgress may throw, and the context must be freed
    // then too.
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                             &EVP_CIPHER_CTX_free);
    // Padding can make the result up to one block longer than the input, so there is room for an
    // extra block. The resize below cuts off what wasn't used.
    std::string output(input.size() + EVP_MAX_BLOCK_LENGTH, 0);
    auto* outputBytes = reinterpret_cast<unsigned char*>(output.data());
    int writtenLength = 0, finalLength = 0;
    if (!EVP_CipherInit_ex(context.get(), algorithm, nullptr, toBytes(key), toBytes(iv), isEncrypting)) return {};
    reportProgress(0.4f);
    if (!EVP_CipherUpdate(context.get(), outputBytes, &writtenLength, toBytes(input), input.size())) return {};
    reportProgress(0.6f);
    // Handles the last block and its padding. Encrypting 20 bytes, the update writes 16 and this
    // call another 16, 32 in total. Decrypting those 32, the update writes 16 and this call the
    // remaining 4, provided that the padding is valid.
    if (!EVP_CipherFinal_ex(context.get(), outputBytes + writtenLength, &finalLength)) return {};
    output.resize(writtenLength + finalLength);
    reportProgress(0.8f);
    return output;
}

std::optional<std::string> ToBase64(const std::optional<std::string>& bytes) {
    if (!bytes) return {};
    return Base64::Encode(*bytes);
}

// The thread refers to the Async object itself, which stays in place when the handle is moved to
// the caller.
template <class Work>
CipherSimple::AsyncHandle RunOnThread(CancellableSignal signal, CipherSimple::Callback callback, Work work) {
    auto handle = std::make_unique<CipherSimple::Async>(std::move(signal));
    handle->Thread = std::thread([&async = *handle, callback = std::move(callback), work = std::move(work)] {
        // Each report is also a point where the task can be canceled. A cancellation during an
        // OpenSSL call takes effect at the next report.
        const ProgressCallback reportProgress = [&async](float progress) {
            async.Progress = progress;
            if (async.Signal.IsCanceled()) throw CipherCanceled();
        };
        try {
            async.Result = work(reportProgress);
        } catch (const CipherCanceled&) {
            // A canceled task finishes with neither a result nor an error, and its callback isn't
            // called.
            async.Progress = 1;
            return;
        } catch (...) { async.Except = std::current_exception(); }
        // Copied first, because the handle's owner may move the result away as soon as Progress is 1.
        auto result = callback ? async.Result : std::nullopt;
        const std::exception_ptr error = async.Except;
        // The thread doesn't touch the handle after this line, because the callback may destroy
        // it.
        async.Progress = 1;
        if (callback) callback(std::move(result), error);
    });
    return handle;
}

}

std::optional<std::string> Cipher::encrypt(std::string_view key, std::string_view iv, std::string_view plainText) {
    return ToBase64(RunCipher(EVP_aes_256_cbc(), encrypting, key, iv, plainText));
}

std::optional<std::string> Cipher::decrypt(std::string_view key, std::string_view iv, std::string_view base64) {
    const auto encryptedBytes = Base64::Decode(base64);
    return encryptedBytes ? RunCipher(EVP_aes_256_cbc(), decrypting, key, iv, *encryptedBytes) : encryptedBytes;
}

std::optional<std::string> CipherSimple::encrypt(std::string_view key, std::string_view plainText) {
    return ToBase64(RunCipher(EVP_aes_256_ecb(), encrypting, key, "", plainText));
}

// Takes raw bytes, although encrypt returns Base64. Text from encrypt belongs in decryptForBase64.
std::optional<std::string> CipherSimple::decrypt(std::string_view key, std::string_view encryptedBytes) {
    return RunCipher(EVP_aes_256_ecb(), decrypting, key, "", encryptedBytes);
}

std::optional<std::string> CipherSimple::decryptForBase64(std::string_view key, std::string_view base64) {
    const auto encryptedBytes = Base64::Decode(base64);
    return encryptedBytes ? decrypt(key, *encryptedBytes) : encryptedBytes;
}

// Members are destroyed after this body, so joining here keeps them alive while the worker still
// uses them. The wait includes the callback.
CipherSimple::Async::~Async() {
    // If the callback has destroyed the handle, this is the worker thread itself, which can't join itself.
    if (Thread.get_id() == std::this_thread::get_id()) Thread.detach();
    else if (Thread.joinable()) Thread.join();
}

// The strings are taken by value and moved into the task, so they outlive the caller's copies.
CipherSimple::AsyncHandle CipherSimple::encryptAsync(CancellableSignal signal, std::string key, std::string plainText,
                                                     Callback callback) {
    return RunOnThread(std::move(signal), std::move(callback),
                       [key = std::move(key), plainText = std::move(plainText)](auto& reportProgress) {
                           reportProgress(0.1f);
                           auto encryptedText =
                               ToBase64(RunCipher(EVP_aes_256_ecb(), encrypting, key, "", plainText, reportProgress));
                           if (!encryptedText) throw std::invalid_argument("the key isn't 32 bytes long");
                           return encryptedText;
                       });
}

CipherSimple::AsyncHandle CipherSimple::decryptAsync(CancellableSignal signal, std::string key, std::string base64,
                                                     Callback callback) {
    return RunOnThread(std::move(signal), std::move(callback),
                       [key = std::move(key), base64 = std::move(base64)](auto& reportProgress) {
                           const auto encryptedBytes = Base64::Decode(base64);
                           if (!encryptedBytes) throw std::invalid_argument("invalid Base64");
                           reportProgress(0.2f);
                           auto plainText =
                               RunCipher(EVP_aes_256_ecb(), decrypting, key, "", *encryptedBytes, reportProgress);
                           // A key of the wrong length ends here too, since RunCipher returns the
                           // same empty result for it.
                           if (!plainText) throw std::invalid_argument("the text wasn't encrypted with this key");
                           return plainText;
                       });
}

}
