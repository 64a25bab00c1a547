#pragma once
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace velmorine {

// Reserves a local port, even while no server listens on it. Requests to a stopped server then fail instead of reaching
// another test or game on the same machine.
class OwnPort {
public:
    OwnPort() {
        const int enable = 1;  // lets the test's own server use the port
        setsockopt(socket_, SOL_SOCKET, SO_REUSEADDR, &enable, sizeof enable);
        sockaddr_in inetAddress{};
        inetAddress.sin_family = AF_INET, inetAddress.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof inetAddress;
        auto* address = reinterpret_cast<sockaddr*>(&inetAddress);
        if (bind(socket_, address, size) == 0 && getsockname(socket_, address, &size) == 0)
            number = ntohs(inetAddress.sin_port);
    }
    ~OwnPort() { close(socket_); }
    OwnPort(const OwnPort&) = delete;

    int number = 0;

private:
    const int socket_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
};

}
