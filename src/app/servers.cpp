/*
 * Chooses the server once, in the constructor, and publishes the choice through global state:
 * flags in host::Device, the manifest address in NetworkControl and a key in QVNative. If the
 * environment gives an address, no server object is created; otherwise StartOwnServer() creates
 * one and publishes its address and key. After a failed start, the object stays in place with its
 * error text, by which RestartIfFailed() recognizes it.
 */
#include "app/servers.h"

#include "foundation/folders.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "native/system/system_bridge.h"
#include "network/network_control.h"

#include <cstdlib>

namespace velmorine {

// getenv() returns null for an unset variable, so unset and empty variables look the same to the
// caller.
static std::string ReadEnvironmentVariable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

Servers::Servers(bool isShowcase) : isShowcase_(isShowcase) {
    instance_ = this;
    const std::string serverUrl = ReadEnvironmentVariable("VELMORINE_SERVER");
    host::Device::hasOwnServer = serverUrl.empty();
    if (host::Device::hasOwnServer) {
        StartOwnServer();
        return;
    }
    host::Device::hasLocalServer = CheckUri::IsOnThisDevice(serverUrl);
    // Adds a final slash only if there is none: "a/b" becomes "a/b/", and "a/b/" stays as it is.
    NetworkControl::ManifestAddress = serverUrl.ends_with('/') ? serverUrl : serverUrl + '/';
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, ReadEnvironmentVariable("VELMORINE_KEY"));
}

void Servers::StartOwnServer() {
    ownServer_ = std::make_unique<server::Server>(server::Options{.assetsFolder = Folders::assets,
                                                                  .accountsFolder = Folders::persistent + "server",
                                                                  .port = port,
                                                                  .clock = clock,
                                                                  .createsDemoAccounts = isShowcase_});
    const bool isRunning = ownServer_->error().empty();
    if (!isRunning) Log("can't start the game's own server: {}", ownServer_->error());
    host::Device::hasLocalServer = true;  // even if the server has failed, because the internet isn't the cause then
    // After a failure, the address is emptied, so that no address from outside this start remains
    // in use.
    NetworkControl::ManifestAddress = isRunning ? ownServer_->address() : "";
    QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, ownServer_->key());
}

void Servers::RestartIfFailed() {
    if (instance_ && instance_->ownServer_ && !instance_->ownServer_->error().empty()) instance_->StartOwnServer();
}

bool Servers::AreAccountsReplaced() const { return ownServer_ && ownServer_->AreAccountsReplaced(); }

}
