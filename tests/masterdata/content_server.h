/*
 * Serves encrypted tables and media from memory over a loopback server, so that tests can open
 * master data without a network. Tests fill the file map with Put or Publish, run AssetControl
 * frame by frame with Open or Wait, and then inspect its state, the popup text and the recorded
 * requests. The server's handler shares the file map and the request list with the test, so both
 * are accessed under one mutex.
 */
#pragma once
#include "engine_ext/remote/www_file.h"
#include "foundation/file/gzip_compressor.h"
#include "foundation/file/storage.h"
#include "foundation/preferences.h"
#include "masterdata/asset_control.h"
#include "masterdata/contents_registry.h"
#include "native/system/system_bridge.h"
#include "network/client.h"
#include "network/network_control.h"
#include "shell/popup/message_popup.h"
#include "shell/shell_test.h"
#include "support/loopback_server.h"
#include "wire/cipher.h"

#include <filesystem>
#include <map>
#include <mutex>
#include <set>

namespace velmorine {

struct GameFolders {  // sets the game's real assets folder, which other tests replace
    // As the first base of ContentServer, this runs before the constructors of ShellTest and
    // LoopbackServer.
    GameFolders() { Folders::assets = Folders::ProgramFolder() + "assets/"; }
};

// Simulates a new device and runs a local content server. Tests add its tables and media.
struct ContentServer : GameFolders, ShellTest, LoopbackServer {
    ContentServer() {
        QVNative::SetText(SystemBridge::SYSBRIDGE_KEY_CIPHER, key), QVNative::Setup(), SystemBridge::Open();
        // previousFolder_ has already switched Folders::persistent to a temporary folder, because
        // member initializers run before this body. Otherwise this would delete the folder that
        // was in use before the test.
        std::filesystem::remove_all(Folders::persistent), Preferences::Load();
        LocaleControl::SetLanguageBuiltInType(Language::English);
        // The wait for a blocked file comes before the lock, so other requests and the test itself
        // can go on meanwhile. It ends when the server stops.
        server.Get("/live/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string name = request.matches[1];
            while (name == blockedFile && !isStopping) std::this_thread::yield();
            std::lock_guard lock(sync_);
            // Recorded before the lookup, so requests that end with 404 are listed too.
            requests_.insert(name);
            const auto found = files_.find(name);
            if (found == files_.end()) response.status = 404;
            else response.set_content(found->second, "application/octet-stream");
        });
        Start();
        NetworkControl::ManifestAddress = Url("/");
    }
    ~ContentServer() override {
        AssetControl::Close(), ContentsRegistry::contents.clear();
        AssetControl::IsCalibrationDue = nullptr;
        WWWFile::Terminate();
        // The server must stop here, because the handler uses members that are destroyed before
        // the LoopbackServer base is.
        Stop();
        NetworkControl::ManifestAddress.clear();
        Folders::persistent = previousFolder_, Preferences::Load();
    }

    void Put(const std::string& file, const std::string& bytes) {
        std::lock_guard lock(sync_);
        files_[file] = bytes;
    }
    void Remove(const std::string& file) {
        std::lock_guard lock(sync_);
        files_.erase(file);
    }
    static std::string Pack(const std::string& json) {
        return GZipCompressor::Compress(*CipherSimple::encrypt(key, json));
    }
    // Publishes tables with the given version. `sheets` maps table names to rows.
    void Publish(int version, const std::map<std::string, std::string>& sheets) {
        // Publish(3, {{"urls", "[]"}}) lists sheet "urls" with the encryptName "urls3" and stores
        // its rows as asset/urls3.json.gz. The rows are encrypted and compressed, the list is only
        // compressed. Files of earlier versions stay on the server until a test removes them.
        std::string list;
        for (auto& [name, rows] : sheets) {
            list += fmt::format(R"({}{{"sheet": "{}", "version": {}, "encryptName": "{}{}"}})", list.empty() ? "" : ",",
                                name, version, name, version);
            Put(fmt::format("asset/{}{}.json.gz", name, version), Pack(rows));
        }
        Put("bundle/common.ver", std::to_string(version));
        Put("bundle/common.json.gz", GZipCompressor::Compress("[" + list + "]"));
    }
    std::string TakeRequests() {  // files requested since the last call, sorted by name
        std::lock_guard lock(sync_);
        std::string names;
        // The exchange empties the record. Since it is a multiset, a file requested twice appears
        // twice.
        for (auto& name : std::exchange(requests_, {})) names += name + " ";
        return names;
    }

    // Opens the master data. Returns its state once it has opened or failed, a popup appears, or 300 frames have
    // passed.
    AssetControl::STATE Open() {
        AssetControl::Open(false);
        return Wait();
    }
    AssetControl::STATE Wait() {
        using enum AssetControl::STATE;
        // The popup is checked before each frame, so no frame runs if one is already open.
        for (int frame = 0; frame < 300 && !Popup::IsShown(); ++frame) {
            if (AssetControl::State >= Done || AssetControl::State == NotEnoughDiskSize) break;
            player.Run();
        }
        return AssetControl::State;
    }

    static std::string Message() {  // returns the text of the topmost popup
        // The cast gives null if no popup is open or if it is of another type, and the text is
        // then empty.
        auto* popup = dynamic_cast<MessagePopup*>(Popup::Focused());
        return popup ? popup->MessageString() : "";
    }

    void Press(const char* button) {
        player.Run(0.5);
        EXPECT_TRUE(player.Press(button)) << button;
        player.Run(0.5);
    }

    std::string blockedFile;  // name of a file that is never delivered
    static inline const std::string key = "0123456789abcdef0123456789ABCDEF";
    const LogListener log;

private:
    std::mutex sync_;
    std::map<std::string, std::string> files_;
    std::multiset<std::string> requests_;
    std::string previousFolder_ = std::exchange(Folders::persistent, testing::TempDir() + "content_server/");
};

}
