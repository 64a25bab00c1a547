#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

// The game's own server, for one machine: it serves the content that the builder has made, and keeps the accounts of
// who plays here. A program of its own, or, on threads of its own, part of the game.
namespace velmorine::server {

struct Options {
    std::string assets;                   // what the content builder has made
    std::string accounts;                 // the folder to keep them in; made if it is not there
    int port = 0;                         // of 127.0.0.1; 0: a new address each time
    std::function<int64_t()> clock = {};  // Unix ms; the machine's own if there is none
    bool isShowcase = false;              // new players have something of everything
};

class Server {
public:
    explicit Server(const Options& options);  // runs at once
    ~Server();

    const std::string& fault() const { return fault_; }      // why it does not run; empty if it does
    const std::string& address() const { return address_; }  // of the content, "http://127.0.0.1:1234/"
    const std::string& key() const { return key_; }          // of all ciphers

private:
    struct Running;
    std::string fault_, address_, key_;
    std::unique_ptr<Running> running_;
};

}
