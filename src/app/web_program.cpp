#include "app/web_program.h"

#include "foundation/folders.h"
#include "host/web/web_request.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <vector>

namespace velmorine {

static constexpr size_t longestAnswer = 1 << 17;

static std::string File() { return Folders::ProgramFolder() + "velmorine_web"; }

bool WebProgram::isThere() { return access(File().c_str(), X_OK) == 0; }

WebProgram::WebProgram() {
    int ends[2];
    memory_ = memfd_create("page", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    // If the other program could shrink this memory, reading it could crash the game.
    if (memory_ < 0 || fcntl(memory_, F_ADD_SEALS, F_SEAL_SHRINK) != 0) return;
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, ends) != 0) return;
    socket_ = ends[0];
    const int itsSocket = fcntl(ends[1], F_DUPFD_CLOEXEC, 10), itsMemory = fcntl(memory_, F_DUPFD_CLOEXEC, 10);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, itsSocket, 3), posix_spawn_file_actions_adddup2(&files, itsMemory, 4);
    for (const int file : {0, 1, 2})  // discards its output, which is long and useless
        posix_spawn_file_actions_addopen(&files, file, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&files, 5);
    std::string file = File();
    char* const words[] = {file.data(), nullptr};
    std::string noProxy = "no_proxy=" + host::Web::NoProxyHosts();
    std::vector<char*> variables{noProxy.data()};
    for (char** each = environ; *each; ++each)
        if (!std::string_view(*each).starts_with("no_proxy=")) variables.push_back(*each);
    variables.push_back(nullptr);
    if (posix_spawn(&process_, file.c_str(), &files, nullptr, words, variables.data()) != 0) process_ = 0;
    posix_spawn_file_actions_destroy(&files);
    close(ends[1]), close(itsSocket), close(itsMemory);
}

WebProgram::~WebProgram() {
    if (process_) kill(process_, SIGKILL), waitpid(process_, nullptr, 0);
    if (pixels_) munmap(pixels_, room_);
    close(socket_), close(memory_);
}

bool WebProgram::isRunning() {
    if (process_ && waitpid(process_, nullptr, WNOHANG) != 0) process_ = 0;
    return process_;
}

bool WebProgram::Tell(const std::string& what) {
    return send(socket_, what.data(), what.size(), MSG_NOSIGNAL | MSG_DONTWAIT) >= 0;
}

std::string WebProgram::Hear() {
    std::string said(longestAnswer, 0);
    said.resize(std::max<ssize_t>(0, recv(socket_, said.data(), said.size(), MSG_DONTWAIT)));
    return said;
}

bool WebProgram::MakeRoom(int width, int height) {
    const size_t size = size_t(width) * height * 4;
    if (size <= room_) return true;
    if (ftruncate(memory_, off_t(size)) != 0) return false;
    if (pixels_) munmap(pixels_, room_);
    pixels_ = mmap(nullptr, size, PROT_READ, MAP_SHARED, memory_, 0);
    if (pixels_ == MAP_FAILED) pixels_ = nullptr;
    room_ = pixels_ ? size : 0;
    return pixels_;
}

const void* WebProgram::Picture(int width, int height) {
    return width > 0 && height > 0 && size_t(width) * height * 4 <= room_ ? pixels_ : nullptr;
}

}
