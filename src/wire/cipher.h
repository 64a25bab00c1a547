#pragma once
#include "foundation/event/cancellable_signal.h"

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

// AES-256 encryption for the game, its server and the content builder. Encrypted text is Base64-encoded. Except for the
// asynchronous functions, all return std::nullopt if the key or initialization vector has the wrong length, or if the
// input isn't encrypted text. Decrypting with a wrong key may also produce garbage.

namespace velmorine {

// Encrypts requests and responses in CBC mode. Each request shares a 16-byte initialization vector (IV) with its
// response.
struct Cipher {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view iv, std::string_view data);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view iv, std::string_view data);
};

// Encrypts stored tables and messages to and from web pages. It uses ECB mode, so the same text and key always give the
// same result.
struct CipherSimple {
    static std::optional<std::string> encrypt(std::string_view key, std::string_view data);
    static std::optional<std::string> decrypt(std::string_view key, std::string_view bytes);  // raw bytes, not Base64
    static std::optional<std::string> decryptForBase64(std::string_view key, std::string_view base64);

    // Encrypts or decrypts a long text on a worker thread. Destroying the handle waits for the thread to finish, except
    // when the callback does it.
    struct Async {
        explicit Async(CancellableSignal signal) : Signal(std::move(signal)) {}
        ~Async();
        const CancellableSignal Signal;   // checked between steps; cancels the task
        std::atomic<float> Progress = 0;  // 1 when finished; then Result and Except are valid
        std::optional<std::string> Result;
        std::exception_ptr Except;  // the error if the task failed; otherwise null
        std::thread Thread;
    };
    using AsyncHandle = std::unique_ptr<Async>;
    // Called on the worker thread, unless the task is cancelled.
    using Callback = std::function<void(std::optional<std::string> result, std::exception_ptr except)>;
    [[nodiscard]] static AsyncHandle encryptAsync(CancellableSignal signal, std::string key, std::string data,
                                                  Callback callback);
    [[nodiscard]] static AsyncHandle decryptAsync(CancellableSignal signal, std::string key, std::string data,
                                                  Callback callback);
};

}
