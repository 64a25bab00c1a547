#include "server_test.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>

namespace velmorine::server {

struct HostAndPort {
    explicit HostAndPort(const Server& server) : host(server.address().substr(7)) {  // skips "http://"
        port = std::stoi(host.substr(host.find(':') + 1)), host.resize(host.find(':'));
    }
    std::string host;
    int port;
};

TEST_F(ServerTest, RespondsDespiteManySilentConnections) {
    using namespace std::chrono;
    const HostAndPort address(*server);
    sockaddr_in serverAddress{
        .sin_family = AF_INET, .sin_port = htons(uint16_t(address.port)), .sin_addr = {}, .sin_zero = {}};
    inet_pton(AF_INET, address.host.c_str(), &serverAddress.sin_addr);
    std::vector<int> silentConnections;
    const auto startTime = steady_clock::now();
    for (int i = 0; i < 200; ++i) {
        silentConnections.push_back(socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(
            connect(silentConnections.back(), reinterpret_cast<const sockaddr*>(&serverAddress), sizeof serverAddress),
            0);
    }
    SignIn();
    EXPECT_LT(steady_clock::now() - startTime, 20s) << "waiting for each silent connection would take longer";
    for (const int connection : silentConnections) close(connection);
}

// Another program can listen on the same port at a different local address, such as ::1.
TEST_F(ServerTest, IsReachedEvenIfAnotherProgramUsesItsPort) {
    httplib::Server otherServer;
    if (!otherServer.bind_to_port("::1", HostAndPort(*server).port)) GTEST_SKIP() << "can't listen at ::1";
    SignIn();
}

// Prevents DNS rebinding, in which a foreign web page reaches this server through its own host name.
TEST_F(ServerTest, RejectsForeignHostNames) {
    for (auto [host, isOurs] :
         std::map<std::string, bool>{{"localhost:1234", true}, {"localhost.example.com", false}}) {
        const httplib::Headers headers{{"Host", host}};
        EXPECT_EQ(http->Get("/live/bundle/common.ver", headers)->status, isOurs ? 200 : 421) << host;
        EXPECT_EQ(http->Get("/news/en", headers)->status, isOurs ? 200 : 421) << host;
        EXPECT_EQ(http->Post("/api", headers, "", "text/plain")->status, isOurs ? 400 : 421) << host;
    }
}

// At a fixed address, a browser might show cached pages from another user's server.
TEST_F(ServerTest, HasAUniqueAddress) {
    const Server otherServer({.assetsFolder = SOURCES "/build/assets/",
                              .accountsFolder = accounts + "/other",
                              .clock = [this] { return now; }});
    EXPECT_EQ(otherServer.error(), "");
    EXPECT_NE(HostAndPort(otherServer).host, HostAndPort(*server).host);
}

}
