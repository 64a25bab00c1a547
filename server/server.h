#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// The game's own server, which runs on the player's machine. It serves the content builder's output and stores the
// accounts. It runs either as a separate program or inside the game, on its own threads.
namespace velmorine::server {

struct Options {
    std::string assetsFolder;             // the content builder's output folder
    std::string accountsFolder;           // folder of the database; created if missing
    int port = 0;                         // on 127.0.0.1; if 0, both address and port are random
    std::function<int64_t()> clock = {};  // returns Unix ms; if empty, the system clock is used
    bool createsDemoAccounts = false;     // fills new accounts with sample data
};

class Server {
public:
    explicit Server(const Options& options);  // starts immediately
    ~Server();

    const std::string& error() const { return error_; }      // why the server isn't running; empty if it is
    const std::string& address() const { return address_; }  // such as "http://127.0.0.1:1234/"
    const std::string& key() const { return key_; }          // encrypts requests, responses and master data
    // Whether another program has replaced the accounts (see Store::IsReplaced). False while the server is busy.
    bool AreAccountsReplaced() const;

private:
    struct Components;
    std::string error_, address_, key_;
    std::unique_ptr<Components> components_;
};

}
