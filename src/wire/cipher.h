#pragma once
#include "foundation/event/cancellable_signal.h"

#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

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

    // A long text on a thread of its own. Who lets the handle go before the end waits for it.
    struct Async {
        explicit Async(CancellableSignal signal) : Signal(std::move(signal)) {}
        ~Async();
        const CancellableSignal Signal;   // asked after each step; then nobody is called
        std::atomic<float> Progress = 0;  // at 1 it is over, and the rest is there
        std::optional<std::string> Result;
        std::exception_ptr Except;  // why there is none
        std::thread Thread;
    };
    using AsyncHandle = std::unique_ptr<Async>;
    using Callback = std::function<void(std::optional<std::string> result, std::exception_ptr except)>;  // runs there
    [[nodiscard]] static AsyncHandle encryptAsync(CancellableSignal signal, std::string key, std::string data,
                                                  Callback callback);
    [[nodiscard]] static AsyncHandle decryptAsync(CancellableSignal signal, std::string key, std::string data,
                                                  Callback callback);
};

}
