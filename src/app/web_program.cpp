/*
 * Starts a child process and shares two channels with it: a socket for messages and a memory file
 * for pixels. The child finds them as descriptors 3 and 4. ReserveMemory() enlarges and maps the
 * memory, and Pixels() returns that mapping without copying it. If the start fails, processId_
 * stays 0 and isRunning() returns false.
 */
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

static constexpr size_t maxMessageSize = 1 << 17;

static std::string ProgramPath() { return Folders::ProgramFolder() + "velmorine_web"; }

bool WebProgram::isInstalled() { return access(ProgramPath().c_str(), X_OK) == 0; }

WebProgram::WebProgram() {
    int sockets[2];
    memoryFile_ = memfd_create("page", MFD_CLOEXEC | MFD_ALLOW_SEALING);
    // Prevents the web program from shrinking the shared memory, because reading beyond its end would crash the game.
    if (memoryFile_ < 0 || fcntl(memoryFile_, F_ADD_SEALS, F_SEAL_SHRINK) != 0) return;
    // SOCK_SEQPACKET keeps message boundaries, so each recv() returns one message and never parts
    // of two.
    if (socketpair(AF_UNIX, SOCK_SEQPACKET | SOCK_CLOEXEC, 0, sockets) != 0) return;
    socket_ = sockets[0];
    // Copies the descriptors to numbers from 10 up, so that the dup2 actions can't overwrite a
    // source before it is used. If the memory file were descriptor 3, the first action would
    // replace it with the socket.
    const int childSocket = fcntl(sockets[1], F_DUPFD_CLOEXEC, 10),
              childMemoryFile = fcntl(memoryFile_, F_DUPFD_CLOEXEC, 10);
    posix_spawn_file_actions_t fileActions;
    posix_spawn_file_actions_init(&fileActions);
    posix_spawn_file_actions_adddup2(&fileActions, childSocket, 3);
    posix_spawn_file_actions_adddup2(&fileActions, childMemoryFile, 4);
    for (const int standardStream : {0, 1, 2})  // no input; the output is discarded, because it is long and useless
        posix_spawn_file_actions_addopen(&fileActions, standardStream, "/dev/null", O_RDWR, 0);
    posix_spawn_file_actions_addclosefrom_np(&fileActions, 5);
    std::string programPath = ProgramPath();
    char* const args[] = {programPath.data(), nullptr};
    // Replaces an inherited no_proxy variable, because with two entries of the same name it would
    // be unclear which one counts.
    std::string noProxy = "no_proxy=" + host::Web::NoProxyHosts();
    std::vector<char*> environment{noProxy.data()};
    for (char** variable = environ; *variable; ++variable)
        if (!std::string_view(*variable).starts_with("no_proxy=")) environment.push_back(*variable);
    environment.push_back(nullptr);
    // After a failure, the content of processId_ is unspecified, so it must be reset.
    if (posix_spawn(&processId_, programPath.c_str(), &fileActions, nullptr, args, environment.data()) != 0)
        processId_ = 0;
    posix_spawn_file_actions_destroy(&fileActions);
    close(sockets[1]), close(childSocket), close(childMemoryFile);
}

WebProgram::~WebProgram() {
    // Without waitpid(), the killed child would remain as a zombie process.
    if (processId_) kill(processId_, SIGKILL), waitpid(processId_, nullptr, 0);
    if (pixels_) munmap(pixels_, memorySize_);
    close(socket_), close(memoryFile_);
}

bool WebProgram::isRunning() {
    // The result is 0 only while the child is running. Clearing the ID of an ended child keeps the
    // destructor from killing another process that has received the same number.
    if (processId_ && waitpid(processId_, nullptr, WNOHANG) != 0) processId_ = 0;
    return processId_;
}

bool WebProgram::Send(const std::string& message) {
    // The flags turn a closed connection or a full buffer into an error, instead of a SIGPIPE
    // signal or a blocked game.
    return send(socket_, message.data(), message.size(), MSG_NOSIGNAL | MSG_DONTWAIT) >= 0;
}

std::string WebProgram::Receive() {
    std::string message(maxMessageSize, 0);
    // recv() returns -1 if no message is waiting, which becomes an empty string here.
    message.resize(std::max<ssize_t>(0, recv(socket_, message.data(), message.size(), MSG_DONTWAIT)));
    return message;
}

bool WebProgram::ReserveMemory(int width, int height) {
    // Four bytes per pixel: 800 by 600 takes 1920000 bytes. The cast comes first so that the
    // product is computed as size_t and not as int.
    const size_t size = size_t(width) * height * 4;
    if (size <= memorySize_) return true;
    if (ftruncate(memoryFile_, off_t(size)) != 0) return false;
    if (pixels_) munmap(pixels_, memorySize_);
    pixels_ = mmap(nullptr, size, PROT_READ, MAP_SHARED, memoryFile_, 0);
    if (pixels_ == MAP_FAILED) pixels_ = nullptr;
    // If mapping fails, the size becomes 0, so Pixels() returns null and the next call tries
    // again.
    memorySize_ = pixels_ ? size : 0;
    return pixels_;
}

const void* WebProgram::Pixels(int width, int height) {
    return width > 0 && height > 0 && size_t(width) * height * 4 <= memorySize_ ? pixels_ : nullptr;
}

}
