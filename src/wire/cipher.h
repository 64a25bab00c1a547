#pragma once
#include "foundation/event/cancellable_signal.h"

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

// AES-256 encryption for the game, its server and the content builder. Encrypted text is Base64-encoded. The
// synchronous functions return std::nullopt if the key or initialization vector has the wrong length, or if the input
// can't be decrypted. With a wrong key, decrypting can also succeed and return garbage.

namespace velmorine {

// Encrypts requests and responses in CBC mode. A response uses the same 16-byte initialization vector (IV) as its
// request.
struct Cipher {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view iv, std::string_view plainText);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view iv, std::string_view base64);
};

// Encrypts stored tables, and messages to and from web pages. In ECB mode, the same text and key always give the same
// result.
struct CipherSimple {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view plainText);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view encryptedBytes);
    static std::optional<std::string> decryptForBase64(std::string_view key, std::string_view base64);

    // Encrypts or decrypts a long text on a worker thread. Destroying the handle waits for this thread, unless the
    // callback itself destroys it.
    struct Async {
        explicit Async(CancellableSignal signal) : Signal(std::move(signal)) {}
        ~Async();
        const CancellableSignal Signal;   // checked between steps to cancel the task
        std::atomic<float> Progress = 0;  // 1 when finished; Result and Except are only valid then
        std::optional<std::string> Result;
        std::exception_ptr Except;  // the error if the task failed, otherwise null
        std::thread Thread;
    };
    using AsyncHandle = std::unique_ptr<Async>;
    // Called on the worker thread when the task has finished or failed.
    using Callback = std::function<void(std::optional<std::string> result, std::exception_ptr except)>;
    [[nodiscard]] static AsyncHandle encryptAsync(CancellableSignal signal, std::string key, std::string plainText,
                                                  Callback callback);
    [[nodiscard]] static AsyncHandle decryptAsync(CancellableSignal signal, std::string key, std::string base64,
                                                  Callback callback);
};

}
