#include "app/servers.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "host/device/device.h"
#include "native/system/system_bridge.h"
#include "network/network_control.h"

#include <cstdlib>

namespace velmorine {

static std::string Setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

// No network is needed to reach it.
static bool IsOnThisDevice(std::string_view address) {
    if (const size_t scheme = address.find("://"); scheme != address.npos) address.remove_prefix(scheme + 3);
    const std::string_view host = address.substr(0, address.find_first_of(":/"));
    return host == "localhost" || host.starts_with("127.") || address.starts_with("[::1]");
}

Servers::Servers() {
    std::string address = Setting("VELMORINE_SERVER"), key = Setting("VELMORINE_KEY");
    if (address.empty()) {
        own_ = std::make_unique<server::Server>(
            server::Options{.assets = Folders::assets, .accounts = Folders::persistent + "server"});
        if (!own_->fault().empty()) Log("the game's own server does not run: {}", own_->fault());
        address = own_->address(), key = own_->key();
        host::Device::serverIsInside = own_->fault().empty();
    } else {
        host::Device::serverIsInside = IsOnThisDevice(address);
        if (!address.ends_with('/')) address += '/';
    }
    NetworkControl::ManifestAddress = address;
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key);
}

}
