#pragma once
#include "host/task/routine.h"
#include "shared_ui/links/deep_link.h"

namespace velmorine {

// Whether the target of a link was reached. If it is std::nullopt, the link's callback isn't called.
using LinkResult = std::optional<bool>;

// A target inside the game that links can open.
struct LinkHost {
    std::string_view name;
    host::Async<LinkResult> (*follow)(DeepLink link);
    bool opensScene = false;
};
const LinkHost* FindLinkHost(const DeepLink& link);  // null if there is no such target

host::Async<LinkResult> ShowFullImage(DeepLink link);

}
