#include "game.h"

#include <gtk/gtk.h>
#include <sys/socket.h>

#include <vector>

namespace velmorine::web {

static constexpr int game = 3;

void Tell(const std::string& what) { send(game, what.data(), what.size(), MSG_NOSIGNAL); }

void Listen(std::function<void(const std::string& said)> take) {
    static const auto listener = std::move(take);
    GIOChannel* const channel = g_io_channel_unix_new(game);
    g_io_add_watch(
        channel, GIOCondition(G_IO_IN | G_IO_HUP),
        [](GIOChannel*, GIOCondition, void*) -> gboolean {
            static std::vector<char> text(1 << 17);
            const ssize_t size = recv(game, text.data(), text.size(), MSG_DONTWAIT);
            if (size > 0) listener(std::string(text.data(), size));
            if (size > 0 || (size < 0 && errno == EAGAIN)) return true;
            gtk_main_quit();
            return false;
        },
        nullptr);
}

}
