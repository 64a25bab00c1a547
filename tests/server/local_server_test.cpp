/*
 * Connects to the server with raw sockets, as its own and as another user, and checks who gets an
 * answer. The fixture binds the port but does not run the server, so a test can connect before
 * Run(). Send() opens a connection and returns its socket, which IsAnswered() or
 * AbandonConnection() then closes.
 */
#include "server/local_server.h"

#include "support/another_user.h"
#include "support/log_listener.h"
#include "support/own_port.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

namespace velmorine::server {

struct LocalServerTest : testing::Test {
    LocalServerTest() {
        server.Bind(port.number);
        // A long timeout in seconds, so that waiting for an unfinished request would clearly hold
        // up the server.
        server.set_read_timeout(60);
        server.Get("/", [this](const httplib::Request&, httplib::Response&) { ++responseCount; });
    }
    // Sends `text` from 127.0.0.`from`, as an IPv4-mapped IPv6 address. Returns the socket.
    int Send(const std::string& text, uint8_t from = 1) const {
        const auto makeAddress = [](int last, int port) {
            sockaddr_in6 address{};
            address.sin6_family = AF_INET6, address.sin6_port = htons(uint16_t(port));
            uint8_t* const bytes = address.sin6_addr.s6_addr;
            bytes[10] = bytes[11] = 255, bytes[12] = 127, bytes[15] = uint8_t(last);
            return address;
        };
        const int connection = socket(AF_INET6, SOCK_STREAM, 0);
        const sockaddr_in6 clientAddress = makeAddress(from, 0), serverAddress = makeAddress(1, port.number);
        EXPECT_EQ(bind(connection, reinterpret_cast<const sockaddr*>(&clientAddress), sizeof clientAddress), 0);
        EXPECT_EQ(connect(connection, reinterpret_cast<const sockaddr*>(&serverAddress), sizeof serverAddress), 0);
        // Without MSG_NOSIGNAL, sending on a closed connection would raise SIGPIPE and end the
        // test process.
        EXPECT_EQ(send(connection, text.data(), text.size(), MSG_NOSIGNAL), ssize_t(text.size()));
        return connection;
    }
    static void AbandonConnection(int connection) {  // leaves an orphaned socket, which the kernel reports as root's
        tcp_info state{};
        socklen_t size = sizeof state;
        // Ends only the sending direction. In the state FIN_WAIT2 the other side has acknowledged
        // this, so that after close() the connection lives on without an owning process.
        shutdown(connection, SHUT_WR);
        while (state.tcpi_state != TCP_FIN_WAIT2) getsockopt(connection, IPPROTO_TCP, TCP_INFO, &state, &size);
        close(connection);
    }
    static bool IsAnswered(int connection) {  // false if the server has closed the connection
        char byte = 0;
        // Waits for one byte. Both an orderly end (0) and a reset (-1) count as unanswered.
        const bool isAnswered = recv(connection, &byte, 1, 0) == 1;
        close(connection);
        return isAnswered;
    }

    // The half request is "GET / HTTP", which doesn't even complete the first line.
    const std::string request = "GET / HTTP/1.1\r\n\r\n", halfRequest = request.substr(0, 10);
    // Atomic, because the handler runs on a thread of the server.
    std::atomic<int> responseCount = 0;
    const OwnPort port;
    LocalServer server{2};
};

TEST_F(LocalServerTest, RespondsOnlyToItsOwnUser) {
    SKIP_UNLESS_ROOT();
    AsAnotherUser([this] { AbandonConnection(Send(request)); });  // connects before the server accepts connections
    server.Run();
    AsAnotherUser([this] {
        for (const int from : {1, 2}) EXPECT_FALSE(IsAnswered(Send(request, uint8_t(from)))) << from;
    });
    // Checks that the handler was not even called, which a missing reply alone would not prove.
    EXPECT_EQ(responseCount, 0);
    for (const int from : {1, 2}) EXPECT_TRUE(IsAnswered(Send(request, uint8_t(from)))) << from;
    EXPECT_EQ(responseCount, 2);
}

TEST(LocalServer, CanBeStoppedImmediately) {
    const LogListener log;
    // Destroys the server right after Run(). Repeating this gives the threads many chances to be
    // stopped at an awkward moment. Port 0 lets the system choose a free one.
    for (int i = 0; i < 100; ++i) {
        LocalServer server(1);
        server.Bind(0);
        server.Run();
    }
    EXPECT_EQ(log.lines, "");
}

TEST_F(LocalServerTest, IsNotBlockedByOtherUsers) {
    SKIP_UNLESS_ROOT();
    server.Run();
    std::vector<int> unfinishedConnections;
    // These connections stay open while the server's own user sends a request, which must be
    // answered nevertheless.
    AsAnotherUser([&] {
        for (int i = 0; i < 20; ++i) unfinishedConnections.push_back(Send(halfRequest));
    });
    EXPECT_TRUE(IsAnswered(Send(request)));
    for (const int unfinishedConnection : unfinishedConnections) EXPECT_FALSE(IsAnswered(unfinishedConnection));
}

}
