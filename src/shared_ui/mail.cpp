#include "shared_ui/mail.h"

#include "host/device/device.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/wait.h"

#include <fmt/format.h>

namespace velmorine {

static std::string Escaped(const std::string& text) {
    std::string escaped;
    for (const unsigned char c : text) {
        const bool isPlain = std::isalnum(c) || std::string_view("-_.~").find(c) != std::string_view::npos;
        escaped += isPlain ? std::string(1, c) : fmt::format("%{:02X}", c);
    }
    return escaped;
}

host::Routine OpenMail(std::string receiver, std::string subject, std::string body) {
    const auto busy = LoadingIndicator::Hold();
    co_await Wait::Locked(0.5f);
    host::Device::OpenAddress("mailto:" + receiver + "?subject=" + Escaped(subject) + "&body=" + Escaped(body));
}

}
