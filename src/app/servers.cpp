#include "app/servers.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "host/device/device.h"
#include "native/system/system_bridge.h"
#include "network/network_control.h"

#include <cstdlib>

namespace velmorine {

static std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// No network is needed to reach it.
static bool IsOnThisDevice(std::string_view address) {
    if (const size_t scheme = address.find("://"); scheme != address.npos) address.remove_prefix(scheme + 3);
    const std::string_view host = address.substr(0, address.find_first_of(":/"));
    return host == "localhost" || host.starts_with("127.") || address.starts_with("[::1]");
}

Servers::Servers(bool isShowcase) : isShowcase_(isShowcase) {
    instance_ = this;
    const std::string address = Environment("VELMORINE_SERVER");
    if (address.empty()) {
        StartOwn();
        return;
    }
    host::Device::serverIsInside = IsOnThisDevice(address);
    NetworkControl::ManifestAddress = address.ends_with('/') ? address : address + '/';
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, Environment("VELMORINE_KEY"));
}

void Servers::StartOwn() {
    own_ = std::make_unique<server::Server>(server::Options{.assets = Folders::assets,
                                                            .accounts = Folders::persistent + "server",
                                                            .port = port,
                                                            .clock = clock,
                                                            .isShowcase = isShowcase_});
    const bool runs = own_->fault().empty();
    if (!runs) Log("the game's own server does not run: {}", own_->fault());
    host::Device::serverIsInside = runs;
    NetworkControl::ManifestAddress = runs ? own_->address() : "";  // nobody waits for what does not answer
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, own_->key());
}

void Servers::TryAgain() {
    if (instance_ && instance_->own_ && !instance_->own_->fault().empty()) instance_->StartOwn();
}

}
