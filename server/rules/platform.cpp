#include "network/command/profile.h"
#include "rules.h"

namespace velmorine::server {

void AddPlatform(Rules& rules) {
    rules.OnAnybody(PlatformCommand::getTimestamp, [](Visit& visit, IgnoreAsset) { return visit.now; });
    rules.OnAnybody(PlatformCommand::getClientIP,
                    [](Visit&) { return std::string("127.0.0.1"); });  // only this machine can connect
}

}
