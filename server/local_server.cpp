#include "local_server.h"

#include "foundation/log.h"

#include <linux/inet_diag.h>
#include <linux/netlink.h>
#include <linux/sock_diag.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <random>

namespace velmorine::server {
namespace {

// Accepted connections inherit this socket option from the listening socket, which is how new connections are
// recognised. The value is a timeout of several hours, so it has no effect in practice.
constexpr int markerOption = TCP_USER_TIMEOUT;
int MarkerValue(int listeningSocket) { return (1 << 24) + listeningSocket; }

// Whether the socket at `endpoint` belongs to the current user. It must also be in the state `tcpState`, because the
// kernel reports orphaned sockets as owned by root.
bool BelongsToCurrentUser(const sockaddr_in& endpoint, const sockaddr_in& peer, int tcpState) {
    struct {
        nlmsghdr header{sizeof(nlmsghdr) + sizeof(inet_diag_req_v2), SOCK_DIAG_BY_FAMILY, NLM_F_REQUEST, 0, 0};
        inet_diag_req_v2 query{};
    } request;
    request.query.sdiag_family = AF_INET, request.query.sdiag_protocol = IPPROTO_TCP;
    inet_diag_sockid& socketId = request.query.id;
    socketId.idiag_src[0] = endpoint.sin_addr.s_addr, socketId.idiag_sport = endpoint.sin_port;
    socketId.idiag_dst[0] = peer.sin_addr.s_addr, socketId.idiag_dport = peer.sin_port;
    socketId.idiag_cookie[0] = socketId.idiag_cookie[1] = INET_DIAG_NOCOOKIE;
    struct {
        nlmsghdr header;
        inet_diag_msg socketInfo;
        char attributes[4096];
    } response{};
    const int diagnosticsSocket = socket(AF_NETLINK, SOCK_DGRAM | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    const bool isFound = send(diagnosticsSocket, &request, sizeof request, 0) > 0 &&
                         recv(diagnosticsSocket, &response, sizeof response, 0) > 0 &&
                         response.header.nlmsg_type == SOCK_DIAG_BY_FAMILY;
    if (diagnosticsSocket >= 0) close(diagnosticsSocket);
    return isFound && response.socketInfo.idiag_state == tcpState && response.socketInfo.idiag_uid == geteuid();
}

sockaddr_in GetAddress(int socket, decltype(getsockname) readAddress) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    readAddress(socket, reinterpret_cast<sockaddr*>(&address), &size);
    return address;
}

// Only passes connections from the current user to the thread pool, or all connections if clients can't be identified.
class ConnectionFilter : public httplib::TaskQueue {
public:
    ConnectionFilter(int listeningSocket, size_t threadCount)
        : listeningSocket_(listeningSocket), threadPool_(threadCount) {
        if (!canIdentifyClients_)
            Log("can't identify clients: other users of this machine can send requests to the game");
    }

private:
    // In older versions of the library, enqueue() returns void.
    using EnqueueResult = decltype(std::declval<httplib::TaskQueue&>().enqueue({}));

    EnqueueResult enqueue(std::function<void()> task) override {
        const int connection = canIdentifyClients_ ? FindNewConnection() : -1;
        if (!canIdentifyClients_ || BelongsToCurrentUser(GetAddress(connection, getpeername),
                                                         GetAddress(connection, getsockname), TCP_ESTABLISHED))
            return threadPool_.enqueue(std::move(task));
        const linger resetOnClose{1, 0};  // after a normal close, a silent client could keep the connection half-closed
        setsockopt(connection, SOL_SOCKET, SO_LINGER, &resetOnClose, sizeof resetOnClose);
        close(connection);
        return EnqueueResult(true);
    }
    void shutdown() override { threadPool_.shutdown(); }

    // Finds the socket of the new connection, which the library doesn't pass to enqueue(). Usually, this socket has the
    // same descriptor as the previous one.
    int FindNewConnection() {
        if (!ClaimIfNew(lastDescriptor_))
            for (lastDescriptor_ = 0; lastDescriptor_ < maxDescriptors_ && !ClaimIfNew(lastDescriptor_);
                 ++lastDescriptor_);
        return lastDescriptor_;
    }
    bool ClaimIfNew(int descriptor) const {
        int marker = 0;
        const int noMarker = 0;
        socklen_t size = sizeof marker;
        return descriptor != listeningSocket_ &&
               getsockopt(descriptor, IPPROTO_TCP, markerOption, &marker, &size) == 0 &&
               marker == MarkerValue(listeningSocket_) &&
               setsockopt(descriptor, IPPROTO_TCP, markerOption, &noMarker, sizeof noMarker) == 0;
    }

    const int listeningSocket_, maxDescriptors_ = getdtablesize();
    int lastDescriptor_ = 0;
    const bool canIdentifyClients_ = BelongsToCurrentUser(GetAddress(listeningSocket_, getsockname), {}, TCP_LISTEN);
    httplib::ThreadPool threadPool_;
};

std::string RandomLoopbackHost() {
    std::random_device random;
    std::string host = "127";
    for (int i = 0; i < 3; ++i) host += "." + std::to_string(random() % 254 + 1);
    return host;
}

}

LocalServer::LocalServer(size_t threadCount) {
    new_task_queue = [this, threadCount] {
        auto* const filter = new ConnectionFilter(svr_sock_, threadCount);
        return hasFilter_ = true, filter;
    };
    set_keep_alive_max_count(1);  // idle connections would delay the shutdown
    set_tcp_nodelay(true);
    set_socket_options([](socket_t socket) {  // the library's own options would let two servers share a port
        const int enabled = 1, marker = MarkerValue(socket);
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &enabled, sizeof enabled);
        setsockopt(socket, IPPROTO_TCP, markerOption, &marker, sizeof marker);
    });
}

LocalServer::~LocalServer() {
    stop();
    if (thread_.joinable()) thread_.join();
}

std::string LocalServer::Bind(int port) {
    const std::string host = port == 0 ? RandomLoopbackHost() : "127.0.0.1";  // unreachable from other machines
    if (port == 0) port = bind_to_any_port(host);
    else if (!bind_to_port(host, port)) port = 0;
    if (port <= 0) return stop(), "";  // without stop(), newer versions of the library can't bind again
    // Accept connections only once they have sent data. Otherwise, each silent client would block a thread. Also raise
    // the library's limit of five pending connections.
    const int maxDeferSeconds = 3600;
    setsockopt(svr_sock_, IPPROTO_TCP, TCP_DEFER_ACCEPT, &maxDeferSeconds, sizeof maxDeferSeconds);
    ::listen(svr_sock_, SOMAXCONN);
    return host + ":" + std::to_string(port);
}

void LocalServer::Run() {
    thread_ = std::thread([this] { listen_after_bind(); });
    // Wait for the filter to be created, because it reads the listening socket, which stop() closes.
    while (!hasFilter_) std::this_thread::yield();
}

}
