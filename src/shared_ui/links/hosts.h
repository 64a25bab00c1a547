#pragma once
#include "host/task/routine.h"
#include "shared_ui/links/deep_link.h"

namespace velmorine {

// Whether the link's target was reached; std::nullopt if the link's callback must not be called.
using LinkResult = std::optional<bool>;

// An in-game target for links, such as "store" in "qv://store".
struct LinkHost {
    std::string_view name;
    host::Async<LinkResult> (*follow)(DeepLink link);
    bool opensScene = false;
};
const LinkHost* FindLinkHost(const DeepLink& link);  // null if the target is unknown

host::Async<LinkResult> ShowFullImage(DeepLink link);

}
