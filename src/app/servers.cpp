#include "app/servers.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "native/system/system_bridge.h"
#include "network/network_control.h"

#include <cstdlib>

namespace velmorine {

static std::string Environment(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

Servers::Servers(bool isShowcase) : isShowcase_(isShowcase) {
    instance_ = this;
    const std::string address = Environment("VELMORINE_SERVER");
    if (address.empty()) {
        StartOwn();
        return;
    }
    host::Device::serverIsInside = CheckUri::IsOnThisDevice(address);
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
    if (!runs) Log("can't start the game's own server: {}", own_->fault());
    host::Device::serverIsInside = runs;
    NetworkControl::ManifestAddress = runs ? own_->address() : "";  // without a server, requests fail immediately
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, own_->key());
}

void Servers::TryAgain() {
    if (instance_ && instance_->own_ && !instance_->own_->fault().empty()) instance_->StartOwn();
}

}
