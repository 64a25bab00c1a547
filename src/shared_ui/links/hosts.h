#pragma once
#include "host/task/routine.h"
#include "shared_ui/links/deep_link.h"

namespace velmorine {

// The result of following a link: usually whether its target was opened, but for some popups, whether the player closed
// them with OK. If it is std::nullopt, the link's callback isn't called.
using LinkResult = std::optional<bool>;

// An in-game target for links, such as "store" in "qv://store".
struct LinkHost {
    std::string_view name;
    host::Async<LinkResult> (*follow)(DeepLink link);
    bool opensScene = false;
};
const LinkHost* FindLinkHost(const DeepLink& link);  // null if the link has no known target in the game

host::Async<LinkResult> ShowFullImage(DeepLink link);

}
