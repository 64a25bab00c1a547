#pragma once
#include "host/task/routine.h"
#include "shared_ui/links/deep_link.h"

namespace velmorine {

using Reached = std::optional<bool>;  // whether the player got there; none: nobody is told

// One place inside the game that links lead to.
struct LinkHost {
    std::string_view name;
    host::Async<Reached> (*follow)(DeepLink link);
    bool opensScene = false;
};
const LinkHost* FindLinkHost(const DeepLink& link);  // null if the link leads nowhere

host::Async<Reached> ShowFullImage(DeepLink link);

}
