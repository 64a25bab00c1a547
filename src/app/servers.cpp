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

Servers::Servers() {
    std::string address = Setting("VELMORINE_SERVER"), key = Setting("VELMORINE_KEY");
    if (address.empty()) {
        own_ = std::make_unique<server::Server>(
            server::Options{.assets = Folders::assets, .accounts = Folders::persistent + "server"});
        if (!own_->fault().empty()) Log("the game's own server does not run: {}", own_->fault());
        address = own_->address(), key = own_->key();
        host::Device::serverIsInside = own_->fault().empty();
    } else if (!address.ends_with('/')) {
        address += '/';
    }
    NetworkControl::ManifestAddress = address;
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key);
}

}
