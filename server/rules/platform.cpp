/*
 * Answers two public commands without touching any player data: one returns the time of the
 * request, the other a fixed loopback address.
 */
#include "network/command/profile.h"
#include "rules.h"

namespace velmorine::server {

void AddPlatformRules(Rules& rules) {
    rules.AddPublicHandler(PlatformCommand::getTimestamp,
                           [](RequestContext& context, IgnoreAsset) { return context.now; });
    rules.AddPublicHandler(PlatformCommand::getClientIP,
                           [](RequestContext&) { return std::string("127.0.0.1"); });  // only this machine can connect
}

}
