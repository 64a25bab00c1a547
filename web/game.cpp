/*
 * Exchanges messages with the game over one socket, and reads them in the main loop, so that the
 * handler runs on the same thread as GTK.
 */
#include "game.h"

#include <gtk/gtk.h>
#include <sys/socket.h>

#include <vector>

namespace velmorine::web {

static constexpr int gameSocket = 3;

void SendToGame(const std::string& message) { send(gameSocket, message.data(), message.size(), MSG_NOSIGNAL); }

void ListenToGame(std::function<void(const std::string& message)> handleMessage) {
    static const auto activeHandler = std::move(handleMessage);
    GIOChannel* const channel = g_io_channel_unix_new(gameSocket);
    g_io_add_watch(
        channel, GIOCondition(G_IO_IN | G_IO_HUP),
        [](GIOChannel*, GIOCondition, void*) -> gboolean {
            static std::vector<char> buffer(1 << 17);
            const ssize_t size = recv(gameSocket, buffer.data(), buffer.size(), MSG_DONTWAIT);
            if (size > 0) activeHandler(std::string(buffer.data(), size));
            // EAGAIN only means that nothing is waiting. A size of 0 or another error counts as a
            // disconnect, and returning false removes the watch.
            if (size > 0 || (size < 0 && errno == EAGAIN)) return true;
            gtk_main_quit();
            return false;
        },
        nullptr);
}

}
