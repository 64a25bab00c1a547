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

// Accepted connections inherit the socket options of their listener. So this option marks new connections: its value is
// a timeout of several hours, which has no effect in practice.
constexpr int mark = TCP_USER_TIMEOUT;
int MarkOf(int listener) { return (1 << 24) + listener; }

// Whether the socket at `end` belongs to the current user. `state` must match, because the kernel reports orphaned
// sockets as owned by root.
bool IsOwn(const sockaddr_in& end, const sockaddr_in& other, int state) {
    struct {
        nlmsghdr head{sizeof(nlmsghdr) + sizeof(inet_diag_req_v2), SOCK_DIAG_BY_FAMILY, NLM_F_REQUEST, 0, 0};
        inet_diag_req_v2 ends{};
    } question;
    question.ends.sdiag_family = AF_INET, question.ends.sdiag_protocol = IPPROTO_TCP;
    inet_diag_sockid& id = question.ends.id;
    id.idiag_src[0] = end.sin_addr.s_addr, id.idiag_sport = end.sin_port;
    id.idiag_dst[0] = other.sin_addr.s_addr, id.idiag_dport = other.sin_port;
    id.idiag_cookie[0] = id.idiag_cookie[1] = INET_DIAG_NOCOOKIE;
    struct {
        nlmsghdr head;
        inet_diag_msg end;
        char more[4096];
    } answer{};
    const int system = socket(AF_NETLINK, SOCK_DGRAM | SOCK_CLOEXEC, NETLINK_SOCK_DIAG);
    const bool isTold = send(system, &question, sizeof question, 0) > 0 &&
                        recv(system, &answer, sizeof answer, 0) > 0 && answer.head.nlmsg_type == SOCK_DIAG_BY_FAMILY;
    if (system >= 0) close(system);
    return isTold && answer.end.idiag_state == state && answer.end.idiag_uid == geteuid();
}

sockaddr_in Address(int socket, decltype(getsockname) ofWhich) {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    ofWhich(socket, reinterpret_cast<sockaddr*>(&address), &size);
    return address;
}

// Receives each new connection, and passes it to the threads or closes it.
class Gate : public httplib::TaskQueue {
public:
    Gate(int listener, size_t threads) : listener_(listener), threads_(threads) {
        if (!tells_) Log("can't identify clients: other users of this machine can send requests to the game");
    }

private:
    using Taken = decltype(std::declval<httplib::TaskQueue&>().enqueue({}));  // void in older versions of the library

    Taken enqueue(std::function<void()> serve) override {
        const int connection = tells_ ? Newest() : -1;
        if (!tells_ || IsOwn(Address(connection, getpeername), Address(connection, getsockname), TCP_ESTABLISHED))
            return threads_.enqueue(std::move(serve));
        const linger atOnce{1, 0};  // reset the connection: a client could keep it half-open and use up the ports
        setsockopt(connection, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        close(connection);
        return Taken(true);
    }
    void shutdown() override { threads_.shutdown(); }

    // The library doesn't pass the new socket. It usually has the same descriptor as the previous one.
    int Newest() {
        if (!HasJustCome(last_))
            for (last_ = 0; last_ < mostFiles_ && !HasJustCome(last_); ++last_);
        return last_;
    }
    bool HasJustCome(int file) const {
        int found = 0;
        const int none = 0;
        socklen_t size = sizeof found;
        return file != listener_ && getsockopt(file, IPPROTO_TCP, mark, &found, &size) == 0 &&
               found == MarkOf(listener_) && setsockopt(file, IPPROTO_TCP, mark, &none, sizeof none) == 0;
    }

    const int listener_, mostFiles_ = getdtablesize();
    int last_ = 0;
    const bool tells_ = IsOwn(Address(listener_, getsockname), {}, TCP_LISTEN);
    httplib::ThreadPool threads_;
};

std::string NewHost() {
    std::random_device random;
    std::string host = "127";
    for (int i = 0; i < 3; ++i) host += "." + std::to_string(random() % 254 + 1);
    return host;
}

}

LocalServer::LocalServer(size_t threads) {
    new_task_queue = [this, threads] {
        auto* const gate = new Gate(svr_sock_, threads);
        return hasGate_ = true, gate;
    };
    set_keep_alive_max_count(1);  // idle connections would delay the shutdown
    set_tcp_nodelay(true);
    set_socket_options([](socket_t socket) {  // the library's own options would let two servers share a port
        const int yes = 1, own = MarkOf(socket);
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        setsockopt(socket, IPPROTO_TCP, mark, &own, sizeof own);
    });
}

LocalServer::~LocalServer() {
    stop();
    if (thread_.joinable()) thread_.join();
}

std::string LocalServer::Bind(int port) {
    const std::string host = port == 0 ? NewHost() : "127.0.0.1";  // loopback: other machines can't reach it
    if (port == 0) port = bind_to_any_port(host);
    else if (!bind_to_port(host, port)) port = 0;
    if (port <= 0) return stop(), "";  // newer versions of the library can't bind again without stop()
    // Only accepts connections that have sent data: silent clients would block a thread each. Also raises the library's
    // limit of five waiting connections.
    const int seconds = 3600;
    setsockopt(svr_sock_, IPPROTO_TCP, TCP_DEFER_ACCEPT, &seconds, sizeof seconds);
    ::listen(svr_sock_, SOMAXCONN);
    return host + ":" + std::to_string(port);
}

void LocalServer::Run() {
    thread_ = std::thread([this] { listen_after_bind(); });
    while (!hasGate_) std::this_thread::yield();  // the gate reads the listening socket, which stop() would close
}

}
